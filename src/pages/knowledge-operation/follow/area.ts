/*
 * Declares the routes around followers, sharers and topics, each with a page imported on demand.
 * The followers of one sharer are found by the `id` in the path; that route is the one without
 * `keepAlive`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/my-followers',
    name: 'my-followers',
    meta: { title: 'mrl.104542', keepAlive: true },
    component: () => import('./Myfollowers.vue'),
  },
  {
    path: '/sharer-recommend',
    name: 'sharer-recommend',
    meta: { title: 'mrl.1065930', keepAlive: true },
    component: () => import('./ShareRecommend.vue'),
  },
  {
    path: '/sharer-followers/:id',
    name: 'sharer-followers',
    meta: { title: 'mrl.article.followers' },
    component: () => import('./SharerFollowers.vue'),
  },
  {
    path: '/topic-detail-page',
    name: 'topic-detail-page',
    meta: { title: 'mrl.article.topic', keepAlive: true },
    component: () => import('./TopicDetail.vue'),
  },
]
