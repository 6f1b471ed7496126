/*
 * Gives the router the /tabelManage page, which is fetched when first opened.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/tabelManage',
    name: 'tabelManage',
    meta: { title: 'mrl.tags.title' },
    component: () => import('./AskAddTags.vue'),
  },
]
