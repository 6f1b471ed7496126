import type { ServedActions } from '@/common/dispatch'

const course = () => import('./courseInfo')
const progress = () => import('./progress')
const files = () => import('./sectionFiles')
const faces = () => import('./faces')
const rules = () => import('./tenantRules')

export default {
  validateCourseInfo: () => import('./openCourse'),

  getCourseInfo: course,
  updateCourseProgress: course,
  registerStudy: course,
  getCourseRelated: course,
  getCourseAi: course,
  offlineCount: course,

  getCourseRule: rules,
  getOldCourseRule: rules,
  chooseVideo: rules,
  getDownloadBtnConfig: rules,

  startProgress: progress,
  commitVideoProgress: progress,
  commitDocProgress: progress,
  checkProgressApi: progress,
  commitSubjectUrl: progress,
  updateClientProgress: progress,
  pdfLocation: progress,
  courseHasFinished: progress,
  checkCourseJump: progress,

  getFileInfoWithCloud: files,
  getMp4FileInfoWithCloud: files,
  getVideoUrlNew: files,
  getCourseWare: files,
  getScormTree: files,
  getCourseScorm: files,
  getExerciseList: files,
  getMyExercise: files,
  getSegmentList: files,
  saveBarrageQuestionApi: files,

  faceCollectAPI: faces,
  pauseExamAPI: faces,
  validatePassword: faces,
  addUpdateFace: faces,
  getCoursePracticeListApi: () => import('./guidePractice'),
  resetCoursePracticeApi: () => import('./guidePractice'),
} satisfies ServedActions
