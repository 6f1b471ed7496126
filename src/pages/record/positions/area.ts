import type { AreaRoute } from '@/contracts/route'

/** The frame of the member's position; its first tab, `profileJob`, is a record with `parent: 'profileJobs'` and the path "job". */
export const routes: AreaRoute[] = [
  {
    path: '/profile/jobs', name: 'profileJobs', meta: { keepAlive: true }, component: () => import('./ProfieGangweiBox.vue'),
    children: [{ path: 'progress', name: 'profileProgress', meta: { titleKey: 1, keepAlive: true }, component: () => import('./PositionProgress.vue') }],
  },
  { path: '/profile/manual/:id', name: 'profileManual', meta: { title: 'mrl.102815', content: 'pdf' }, component: () => import('./ProfileJobsManual.vue') },
]
