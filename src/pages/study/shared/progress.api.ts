import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseFlush, DocProgressCommit, VideoProgressAnswer, VideoProgressCommit } from '@/contracts/studyProgress'

const logPath = (path = '') => servicePath(`course-study/study-log${path}`)

/** The log counts for this visit of the course and for the way in which the member came. */
export async function startProgress(sectionId: string): Promise<void> {
  const study = useStudyStore()
  const { logIds } = study
  const { id } = await http.post<{ id: string }>(logPath(), { sectionId, uuid: study.courseUuid, entrance: study.courseEntrance, createTime: study.localCreateTime })
  // Emptied meanwhile, when another member has signed in: the log isn't theirs.
  if (study.logIds === logIds) study.SET_STUDY_LOG_ID({ key: sectionId, val: id })
}

export const commitVideoProgress = (commit: VideoProgressCommit | CourseFlush): Promise<VideoProgressAnswer> => http.post(logPath('/video-progress'), commit)
export const commitDocProgress = (commit: DocProgressCommit | VideoProgressCommit): Promise<VideoProgressAnswer> => http.post(logPath('/doc-progress'), commit)

export const checkProgressApi = (params: { courseId: string; sectionId: string }): Promise<{ result: boolean }> => http.get(logPath('/check-progress'), { params })

export const commitSubjectUrl = (section: { sectionId: string; beginTime: number; clientType: 0; finishStatus: 2; completedRate: 100 }): Promise<void> => http.post(logPath('/subject-url'), section)

export const updateClientProgress = (course: { resourceId: string; resourceType: 1; type: 1 | 2 }): Promise<{ finishStatus?: number }> => http.post(logPath('/client-progress'), course)

export const pdfLocation = (place: { courseId: string; attachmentId: string; lessonLocation: number }): Promise<void> => http.post(logPath('/pdf-location'), place)

export const courseHasFinished = (params: { resourceId: string; sectionType: '10'; courseId: string }): Promise<{ success: boolean }> =>
  http.get(servicePath('course-study/subject/course-finished'), { params })

/** After the last course the answer is empty. */
export const checkCourseJump = async (params: { resourceId: string; courseId: string; knowledgePaymentEnable?: boolean }): Promise<{ resourceId?: string; name?: string } | undefined> =>
  await http.get<{ resourceId?: string; name?: string } | null>(servicePath('course-study/subject/next-course'), { params }) ?? undefined
