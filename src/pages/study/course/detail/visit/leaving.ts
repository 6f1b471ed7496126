import { basePointNetRequest } from '@/common/reports/reports'
import type { CourseChapter } from '@/contracts/course'

const EXAM_PAGES = ['activity-basic-exam', 'activity-exam']
export const isOfExam = (name: unknown): boolean => EXAM_PAGES.includes(String(name))
/** Pages that belong to the course: it waits behind them. */
export const OWN_PAGES = [
  ...EXAM_PAGES,
  'CoursePDF',
  'CourseUrl',
  'activity-research',
  'reply',
  'subject-details-download',
  'workDetails',
  'course-detail-photo',
  'study-epub',
  'open-file',
  'previewCoursePDF',
  'personal-home-page',
  'lecturer-home-page',
  'broast-list',
]
export const isOwnPage = (name: unknown): boolean => OWN_PAGES.includes(String(name))

const FINISHED = 2

/** Seconds of the visit, and how much of the course is finished. */
export function reportVisit(
  courseId: string,
  chapters: readonly CourseChapter[],
  since: number,
  now = Date.now(),
): void {
  const all = chapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  const finished = all.filter(({ finishStatus }) => finishStatus === FINISHED).length
  const about = { business_type: 'course', itemid: courseId }
  const detail = { play_time: Math.floor((now - since) / 1000), play_integrity: finished / Math.max(1, all.length) }
  void basePointNetRequest({ ...about, action_type: 'play', action_detail: JSON.stringify(detail) })
  if (all.length && finished === all.length) void basePointNetRequest({ ...about, action_type: 'finish' })
}

/** The assistant greets a member who comes from a course for the first time, and again after they have been elsewhere. */
export function noteWayToTutor(target: unknown): void {
  const marks = window as { isFirstTimeToAigc?: boolean; isBeenToAigc?: boolean }
  if (target !== 'aigc') return void Object.assign(marks, { isFirstTimeToAigc: true, isBeenToAigc: false })
  marks.isFirstTimeToAigc ||= true
  if (marks.isBeenToAigc) marks.isFirstTimeToAigc = false
  else marks.isBeenToAigc = true
}
