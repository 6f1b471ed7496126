/*
 * Routes an expert's page by `id`, the text about subscribing, and the reward page. Only the
 * expert's page has `keepAlive`, and only it takes a parameter.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/expertDetails/:id',
    name: 'expertDetails',
    meta: { title: 'mrl.105102', keepAlive: true },
    component: () => import('./AskExpertDetails.vue'),
  },
  {
    path: '/subscribeSummary',
    name: 'subscribeSummary',
    meta: { title: 'mrl.ask.aboutSubscribing' },
    component: () => import('./SubscribeSummary.vue'),
  },
  {
    path: '/reward',
    name: 'reward',
    meta: { title: 'mrl.213509056231510016' },
    component: () => import('./RewardPage.vue'),
  },
]
