import { followKeptTime } from '@/components/study/learned/followKeptTime'
import type { AreaRoute } from '@/contracts/route'
import { routes as firstRoutes } from './firstRoutes'

// All areas load right after the start: what was learned before the app ended arrives whichever page opens first.
followKeptTime()

export const routes: AreaRoute[] = [
  ...firstRoutes,
  {
    path: '/study/course/preview/:id',
    name: 'course-detail-preview',
    meta: { title: 'mrl.105055', keepAlive: true },
    component: () => import('./previews/StudyCoursePreview.vue'),
  },
  {
    path: '/study/course/out-resource/:orgId/:resourceId',
    name: 'resources-course-index',
    meta: { title: 'mrl.105055', keepAlive: true },
    component: () => import('./previews/CourseOutIndex.vue'),
  },
  {
    path: '/preview/course/detail/:id',
    name: 'previewCourseDetail',
    meta: { title: 'mrl.105055', keepAlive: true, auth: false },
    component: () => import('./previews/CourseDetailPreview.vue'),
  },
]
