/*
 * Registers the page on which a course is listened to, and loads its component when the route is
 * opened.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/study/broast/list/:courseId',
    name: 'broast-list',
    meta: { title: 'mrl.105055', keepAlive: true },
    component: () => import('./BroastList.vue'),
  },
]
