import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/study/subject/index',
    name: 'subject-list',
    meta: { title: 'mrl.105075', keepAlive: true },
    component: () => import('./SubjectListPage.vue'),
  },
]
