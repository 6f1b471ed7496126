/*
 * Declares the preview route for documents, which is marked `auth: false` and loads its page on
 * demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/preview/study/CoursePDF/:id/:fileName',
    name: 'previewCoursePDF',
    meta: { content: 'pdf', keepAlive: false, auth: false },
    component: () => import('./PreviewCoursePDF.vue'),
  },
]
