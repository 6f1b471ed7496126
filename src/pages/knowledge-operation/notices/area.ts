/*
 * Declares the routes for a community's notices, with pages imported on demand. `noticeId` is
 * optional, so one route matches with and without it, while `communityId` has to be there. Only
 * the managing page is marked `keepAlive`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/notice-manage',
    name: 'notice-manage',
    meta: { title: 'mrl.323187799371157504', keepAlive: true },
    component: () => import('./KnowledgeCommunityNoticeManagePage.vue'),
  },
  {
    path: '/create-notice/:communityId/:noticeId?',
    name: 'create-notice-page',
    meta: { title: 'mrl.323190786365722624' },
    component: () => import('./CreateKnowledgeNoticePage.vue'),
  },
  {
    path: '/community-notice-detail',
    name: 'community-notice-detail',
    meta: { title: 'mrl.323191410343940096' },
    component: () => import('./KnowledgeCommunityNoticeDetail.vue'),
  },
]
