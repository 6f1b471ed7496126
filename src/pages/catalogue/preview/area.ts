/*
 * Registers the course and subject lists for guests: both are marked `auth: false`, and their
 * titles are plain text, not message keys.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/preview/course/list',
    name: 'previewCourse',
    meta: { title: '课程', auth: false, keepAlive: true },
    component: () => import('./CourseList.vue'),
  },
  {
    path: '/preview/subject/list',
    name: 'previewSubject',
    meta: { title: '专题', auth: false, keepAlive: true },
    component: () => import('./StudySubjectList.vue'),
  },
]
