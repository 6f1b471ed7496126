/*
 * Lists the routes of the document pages; each page's code is imported only when its route asks
 * for it. The two routes that show documents as pages carry the content mark `pdf`, and the
 * preview alone is marked to be kept alive.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * A parameter such as `:fileName` takes one path segment, so a name with a slash in it must be
 * encoded or the route doesn't match.
 */
export const routes: AreaRoute[] = [
  {
    path: '/study/CoursePDF/:id/:fileName',
    name: 'CoursePDF',
    meta: { content: 'pdf', keepAlive: false },
    component: () => import('./CoursePDF.vue'),
  },
  {
    path: '/pagePreview',
    name: 'PagePreview',
    meta: { content: 'pdf', keepAlive: true },
    component: () => import('./PagePreview.vue'),
  },
  {
    path: '/study/course/url',
    name: 'CourseUrl',
    meta: { keepAlive: false },
    component: () => import('./CourseUrl.vue'),
  },
  { path: '/study/epub', name: 'study-epub', meta: { keepAlive: false }, component: () => import('./StudyEpub.vue') },
  {
    path: '/study/course/photo',
    name: 'course-detail-photo',
    meta: { keepAlive: false },
    component: () => import('./CoursePhotoDetails.vue'),
  },
  {
    path: '/study/file/:attachmentId/:attachmentType',
    name: 'open-file',
    meta: { keepAlive: false },
    component: () => import('./CommonFile.vue'),
  },
]
