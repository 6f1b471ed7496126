/*
 * Declares the route of the activity home, whose component is imported on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/activity/home',
    name: 'activity',
    meta: { title: 'mrl.activity.title', keepAlive: true },
    component: () => import('./ActivityHome.vue'),
  },
]
