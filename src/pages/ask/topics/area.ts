/*
 * Routes for the topic square and a single topic, with pages loaded on demand. pushType may be
 * left out, id may not.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/topicSquare/:pushType?',
    name: 'topicSquare',
    meta: { title: 'mrl.203041', keepAlive: true },
    component: () => import('./AskTopicSquare.vue'),
  },
  {
    path: '/topicDetails/:id',
    name: 'topicDetails',
    meta: { title: 'mrl.105180', keepAlive: true },
    component: () => import('./AskTopicDetails.vue'),
  },
]
