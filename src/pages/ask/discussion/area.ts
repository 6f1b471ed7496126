/*
 * Routes the page of one reply, addressed by `id` and `type`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/dDetails/:id/:type',
    name: 'dDetails',
    meta: { title: 'mrl.ask.reply', keepAlive: true },
    component: () => import('./AskDiscussDetails.vue'),
  },
]
