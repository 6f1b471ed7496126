/*
 * Sends the homework calls, to read, hand in and mark, to paths that `task` builds under one
 * service.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { WorkAnswer, WorkRecord, WorkVerdict } from './homework.types'

const task = (name: string) => servicePath(`course-study/study-task/${name}`)

/** Without `memberId` the reader's own answer. */
export const getWork = (id: string, memberId?: string): Promise<WorkRecord> =>
  http.get(task(`front/${idPath(id)}`), { params: { memberId } })
/**
 * Resolves to the whole record as it stands after the commit, so the page needs no second read.
 */
export const commitWork = (answer: WorkAnswer & { id: string }): Promise<WorkRecord> =>
  http.post(task('commit'), answer)

/** `next`: another answer that waits for this marker. */
export const auditWork = (verdict: WorkVerdict): Promise<{ next?: { id: string; memberId: string } }> =>
  http.post(task('audit'), verdict)
