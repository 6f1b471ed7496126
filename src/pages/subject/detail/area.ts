/*
 * Three routes that show a subject, each with its own lazily imported page. All are marked
 * keepAlive and share one title key; two set auth to false, while the member's route names a kind
 * of guests instead.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/study/subject/detail/:id',
    name: 'subject-detail-index',
    meta: { title: 'mrl.105075', keepAlive: true, guests: 'subject' },
    component: () => import('./StudySubject.vue'),
  },
  // The resource platform sends whoever it has signed in itself, or a guest.
  {
    path: '/study/subject/out-resource/:resourceId',
    name: 'resources-subject-index',
    meta: { title: 'mrl.105075', keepAlive: true, auth: false },
    component: () => import('./SubjectOutIndex.vue'),
  },
  {
    path: '/preview/subject/detail/:id',
    name: 'previewSubjectDetail',
    meta: { title: 'mrl.105075', keepAlive: true, auth: false },
    component: () => import('./SubjectDetailPreview.vue'),
  },
]
