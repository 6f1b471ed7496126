import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    // With the id each post has a page of its own, also while another is kept.
    path: '/writeArticl/:handleFlag/:typeFlag?/:id?',
    name: 'writeArticl',
    meta: { title: 'mrl.ask.write', keepAlive: true },
    component: () => import('./AskPutQuestion.vue'),
  },
  {
    path: '/share/edit/:id/:type',
    meta: { title: 'mrl.104779', keepAlive: true },
    component: () => import('./AskWriteArticl.vue'),
  },
]
