import { idPath, servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'

const byId = (path: string, id: string) => servicePath(`course-study/${path}/${idPath(id)}`)
/** The service answers nothing where there is nothing. */
const list = async <T>(path: string, params: object): Promise<T[]> =>
  (await http.get<T[] | null>(servicePath(`course-study/${path}`), { params })) ?? []

export const getFileInfoWithCloud: Actions['getFileInfoWithCloud'] = ({ id, params }) =>
  http.get(byId('file/safe', id), { params })
export const getMp4FileInfoWithCloud: Actions['getMp4FileInfoWithCloud'] = ({ id, params }) =>
  http.get(byId('file/video', id), { params })
export const getVideoUrlNew: Actions['getVideoUrlNew'] = (video) => list('file-cloud/video', video)
export const getCourseWare: Actions['getCourseWare'] = (resourceId) => http.get(byId('courseware', resourceId))
export const getScormTree: Actions['getScormTree'] = (attachmentId) => http.get(byId('scorm/tree', attachmentId))
export const getCourseScorm: Actions['getCourseScorm'] = (params) =>
  http.get(servicePath('course-study/scorm/start'), { params })

export const getExerciseList: Actions['getExerciseList'] = (section) => list('exercise/list', section)
export const getMyExercise: Actions['getMyExercise'] = (sectionId) => list('exercise/mine', { sectionId })
export const getSegmentList: Actions['getSegmentList'] = (section) => list('segment/list', section)
export const saveBarrageQuestionApi: Actions['saveBarrageQuestionApi'] = (question) =>
  http.post(servicePath('course-study/barrage-question'), question)
