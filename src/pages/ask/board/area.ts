/*
 * Routes a home's board: the list, the form for a new post, and one post by its `id`. Only the
 * list has `keepAlive`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/discussion/list',
    name: 'discussionList',
    meta: { title: 'mrl.118538', keepAlive: true },
    component: () => import('./DiscussionList.vue'),
  },
  {
    path: '/discussion/publish',
    name: 'discussionPublish',
    meta: { title: 'mrl.280184001891799040' },
    component: () => import('./DiscussionPublish.vue'),
  },
  {
    path: '/discussion/detail/:id',
    name: 'discussionDetail',
    meta: { title: 'mrl.118538' },
    component: () => import('./DiscussionDetail.vue'),
  },
]
