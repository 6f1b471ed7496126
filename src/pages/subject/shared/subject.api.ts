/*
 * Requests to the course-study service about subjects: kind, detail, chapters, registration,
 * supervision and ranking. Paths are built by two small helpers, and each function returns the
 * http client's promise as it is, so a failure is left to the caller.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { SubjectChapter, SubjectInfo, SubjectRegisterRequest } from '@/contracts/subject'

const study = (path: string) => servicePath(`course-study/${path}`)
/**
 * The id becomes the last segment of the path, by way of idPath; anything else a request needs
 * goes into its params.
 */
const ofSubject = (path: string, id: string) => study(`${path}/${idPath(id)}`)

/** `subjectType`: 2 a learning map; `publishClient` 1: for computers only. */
export interface SubjectKind {
  subjectType: number
  publishClient?: number
}
export const getSubjectType = (id: string): Promise<SubjectKind> => http.get(ofSubject('subject/front/type', id))

export const askSubject = (id: string, resourcesPlat?: boolean): Promise<SubjectInfo> =>
  http.get(ofSubject('subject/front/detail', id), { params: { resourcesPlat } })
/** For everybody, signed in or not. */
export const askGuestSubject = ({ subjectId, ...from }: SubjectRegisterRequest): Promise<SubjectInfo> =>
  http.get(ofSubject('front/guest/subject/detail', subjectId), { params: from })
export const askChapters = (id: string): Promise<SubjectChapter[]> => http.get(ofSubject('subject/front/chapters', id))

/**
 * Takes the subject's id alone and resolves to nothing; the request below also carries where the
 * member came from and answers with a boolean.
 */
export const registerSubject = (subject: { subjectId: string }): Promise<void> =>
  http.post(study('subject/register'), subject)
/** True: the member is registered. */
export const newRegisterSubject = (request: SubjectRegisterRequest): Promise<boolean> =>
  http.post(study('subject/register-source'), request)
/**
 * The values of the answer are typed as unknown, so a caller has to narrow a field before using
 * it.
 */
export const askSupervision = (params: { subjectId: string; deviceType: 3 | 4 }): Promise<Record<string, unknown>> =>
  http.get(study('subject/supervise-config'), { params })

export interface SubjectRankRow {
  memberId: string
  name: string
  headPortraitPath?: string
  organizationName?: string
  ranking: number
  /** Percent. */ progress: number
}
/**
 * Fetches one page of the ranking. Page and size are both required, as no default is set here.
 */
export const getSubjectRankMore = (params: {
  businessId: string
  page: number
  pageSize: number
}): Promise<ListPage<SubjectRankRow>> => http.get(study('subject/rank'), { params })

/** Public page of a subject; the query is appended. */
export const shareSubjectDetailUrl = '#/subjectDetail?'
