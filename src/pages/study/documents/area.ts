import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/study/CoursePDF/:id/:fileName', name: 'CoursePDF', meta: { content: 'pdf', keepAlive: false }, component: () => import('./CoursePDF.vue') },
  { path: '/pagePreview', name: 'PagePreview', meta: { content: 'pdf', keepAlive: true }, component: () => import('./PagePreview.vue') },
]
