import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { codeOf } from '@/common/request/failure'

/** Opened from here, a project of the coach leaves its own times out. */
const OWNER = { course: 4, subject: 6 }

/** The AI practice of a course or a subject is a project of the coach or a spoken task: only the coach knows which are its own. */
export async function openAiPractice(id: string, owner: keyof typeof OWNER, replace = false): Promise<void> {
  const project = await askHere(() => dispatch('getCoachInfo', { projectId: id })).catch((failure: unknown) => {
    if (!codeOf(failure)) throw failure
    return undefined
  })
  await openPage(
    project?.name
      ? { name: 'coach-detail', params: { id }, query: { type: OWNER[owner] } }
      : { name: 'aigc-task-detail', params: { id } },
    { replace },
  )
}
