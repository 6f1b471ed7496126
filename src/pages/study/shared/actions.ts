/*
 * Ties each action of the study area to a function that imports the module serving it, so none of
 * these modules is loaded by reading this table. Actions served by the same module share one
 * loader, and `satisfies` checks the table's shape without widening its type.
 */
import type { ServedActions } from '@/common/dispatch'

/**
 * An import that was already done gives the same module again, so actions with a common loader
 * also share its state.
 */
const course = () => import('./courseInfo')
const requests = () => import('./course.api')
const progress = () => import('./progress.api')
const files = () => import('./sectionFiles.api')
const faces = () => import('./faces.api')
const rules = () => import('./tenantRules')

/**
 * The key must match the name under which the module exports its function, as `registerStudy` does
 * in `course.api`. Moving a function elsewhere means changing its loader here.
 */
export default {
  validateCourseInfo: () => import('./openCourse'),

  getCourseInfo: course,
  updateCourseProgress: course,
  registerStudy: requests,
  getCourseRelated: requests,
  getCourseAi: requests,
  offlineCount: requests,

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
  // Both imports name the same module, which is still evaluated only once.
  getCoursePracticeListApi: () => import('./guidePractice.api'),
  resetCoursePracticeApi: () => import('./guidePractice.api'),
} satisfies ServedActions
