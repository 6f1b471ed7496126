import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  // "edit" and the id of a room that is to be changed; neither for a new one.
  { path: '/activity/create-gensee/:type?/:id?', name: 'createGensee', component: () => import('./CreateGensee.vue') },
  {
    path: '/activity/gensee-share/:id',
    name: 'gensee-share',
    meta: { title: 'mrl.105059' },
    component: () => import('./GenseeShare.vue'),
  },
]
