/*
 * Opens one list under two routes, on its own and inside `home`, with the same title and
 * `keepAlive`.
 */
import type { AreaRoute } from '@/contracts/route'

const component = () => import('./CourseStudyList.vue')
const meta = { title: 'mrl.105055', keepAlive: true }

export const routes: AreaRoute[] = [
  { path: '/study/course/index', name: 'course-list', meta, component },
  // From the bottom navigation.
  { path: '/home/course', name: 'home-course', parent: 'home', meta, component },
]
