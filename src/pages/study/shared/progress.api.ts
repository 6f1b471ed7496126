import { servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'
import { useStudyStore } from '@/common/stores/study/study.store'

const logPath = (path = '') => servicePath(`course-study/study-log${path}`)

/** The log counts for this visit of the course and for the way in which the member came. */
export const startProgress: Actions['startProgress'] = async (sectionId) => {
  const study = useStudyStore()
  const { logIds } = study
  const { id } = await http.post<{ id: string }>(logPath(), {
    sectionId,
    uuid: study.courseUuid,
    entrance: study.courseEntrance,
    createTime: study.localCreateTime,
  })
  // Emptied meanwhile, when another member has signed in: the log isn't theirs.
  if (study.logIds === logIds) study.SET_STUDY_LOG_ID({ key: sectionId, val: id })
}

export const commitVideoProgress: Actions['commitVideoProgress'] = (commit) =>
  http.post(logPath('/video-progress'), commit)
export const commitDocProgress: Actions['commitDocProgress'] = (commit) => http.post(logPath('/doc-progress'), commit)

export const checkProgressApi: Actions['checkProgressApi'] = (params) =>
  http.get(logPath('/check-progress'), { params })

export const commitSubjectUrl: Actions['commitSubjectUrl'] = (section) => http.post(logPath('/subject-url'), section)

export const updateClientProgress: Actions['updateClientProgress'] = (course) =>
  http.post(logPath('/client-progress'), course)

export const pdfLocation: Actions['pdfLocation'] = (place) => http.post(logPath('/pdf-location'), place)

export const courseHasFinished: Actions['courseHasFinished'] = (params) =>
  http.get(servicePath('course-study/subject/course-finished'), { params })

/** After the last course the answer is empty. */
export const checkCourseJump: Actions['checkCourseJump'] = async (params) =>
  (await http.get<{ resourceId?: string; name?: string } | null>(servicePath('course-study/subject/next-course'), {
    params,
  })) ?? undefined
