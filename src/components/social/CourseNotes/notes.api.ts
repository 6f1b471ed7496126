import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

/** What notes belong to: the resource of a section. */
export interface NotePlace {
  courseId: string
  resourceId: string
}
interface Paged {
  page: number
  pageSize: number
}

export interface CourseNote {
  id: string
  content: string
  member: { id: string; fullName: string }
  modifyDate: number | string
  /** 1: essence, 1: public. Services needn't tell the second. */
  essenceStatus?: number
  isPublic?: number
}

export interface NoteRequest extends NotePlace {
  isPublic: 0 | 1
  content: string
  /** JSON text of the bookmarks. */
  bookmarks: string
}

export interface NoteAuditRecord {
  id: string
  modifyDate: number | string
  /** 0 waits, 1 passed, 2 rejected. */
  auditStatus: 0 | 1 | 2
  auditNote?: string
  afterContent: string
}

const notes = (rest: string) => servicePath(`course-study/course-note/${rest}`)

/** The note of one member. */
export const getCourseNoteList = (params: NotePlace & Paged & { memberId: string }): Promise<ListPage<CourseNote>> =>
  http.get(notes('list'), { params })
/** Of everybody, or of one member. */
export const getCourseNotePublicList = (
  params: NotePlace & Paged & { memberId: string },
): Promise<ListPage<CourseNote>> => http.get(notes('public'), { params })
/** Who else has a public note. */
export const getOtherMember = (params: NotePlace & Paged): Promise<ListPage<{ id: string; fullName: string }>> =>
  http.get(notes('members'), { params })
export const getCourseNotesCount = (params: NotePlace): Promise<number> => http.get(notes('count'), { params })
/** `from`: the draft. Written on after a lost answer and saved again, it is still the same note. */
export const saveNote = (note: NoteRequest, from: object): Promise<{ id: string }> =>
  sendOnce(notes('save'), note, undefined, from)
export const updateNote = (note: NoteRequest & { noteId: string }): Promise<{ id: string }> =>
  http.post(notes('update'), note)
export const getCourseNoteAuditList = (
  params: NotePlace & Paged & { createMemberId: string },
): Promise<ListPage<NoteAuditRecord>> => http.get(notes('audit'), { params })
