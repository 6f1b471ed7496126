/*
 * Declares the page of a single post, whose address may leave out the type.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/qDetails/:id/:type?',
    name: 'qDetails',
    meta: { title: 'mrl.ask.post', keepAlive: true },
    component: () => import('./AskQuestionDetails.vue'),
  },
]
