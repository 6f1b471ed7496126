import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { InteractiveExercise, KnowledgeSegment } from '@/contracts/course'
import type { FileRecord } from '@/contracts/files'
import type { VideoSource } from '@/contracts/players'
import type { AnsweredExercise, ScormItem } from '@/contracts/studyService'

interface CourseFile { id: string; params?: { isCloud?: number; businessId?: string; clientType?: 1 | 2 } }
interface SectionOf { sectionId: string; courseId: string }

const byId = (path: string, id: string) => servicePath(`course-study/${path}/${encodeURIComponent(id)}`)
/** The service answers nothing where there is nothing. */
const list = async <T>(path: string, params: object): Promise<T[]> => await http.get<T[] | null>(servicePath(`course-study/${path}`), { params }) ?? []

export const getFileInfoWithCloud = ({ id, params }: CourseFile): Promise<FileRecord> => http.get(byId('file/safe', id), { params })
export const getMp4FileInfoWithCloud = ({ id, params }: CourseFile): Promise<VideoSource[]> => http.get(byId('file/video', id), { params })
export const getVideoUrlNew = (video: { isCloud?: number; businessId: string; attachmentId: string; appFlag: 1 }): Promise<VideoSource[]> => list('file-cloud/video', video)
export const getCourseWare = (resourceId: string): Promise<{ viewUrl: string }> => http.get(byId('courseware', resourceId))
export const getScormTree = (attachmentId: string): Promise<ScormItem[]> => http.get(byId('scorm/tree', attachmentId))
export const getCourseScorm = (params: { sectionId: string; courseId: string; scormId: string; clientType: 1 }): Promise<{ id: string }> => http.get(servicePath('course-study/scorm/start'), { params })

export const getExerciseList = (section: SectionOf): Promise<InteractiveExercise[]> => list('exercise/list', section)
export const getMyExercise = (sectionId: string): Promise<AnsweredExercise[]> => list('exercise/mine', { sectionId })
export const getSegmentList = (section: SectionOf): Promise<KnowledgeSegment[]> => list('segment/list', section)
export const saveBarrageQuestionApi = (question: { content: string; questionId?: string; askTime?: number; attachmentId?: string; courseId: string }): Promise<void> => http.post(servicePath('course-study/barrage-question'), question)
