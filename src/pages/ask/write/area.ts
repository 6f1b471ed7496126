import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/writeArticl/:handleFlag/:typeFlag?',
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
