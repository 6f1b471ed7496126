import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  // Name and title of what is answered travel beside the path: they may hold anything.
  {
    path: '/comment/reply/:commentId?',
    name: 'reply',
    meta: { title: 'mrl.105083' },
    component: () => import('./ReplyList.vue'),
  },
]
