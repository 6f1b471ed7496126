/*
 * Maps the community's paths to their pages, each imported only when its component function is
 * called.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * The home route takes the community's id from its path, so whoever opens it must supply one; the
 * other paths have no parameter.
 */
export const routes: AreaRoute[] = [
  {
    path: '/knowledge-community-home/:id',
    name: 'knowledge-community-home',
    meta: { title: 'mrl.article.community', keepAlive: true },
    component: () => import('./CommunityHome.vue'),
  },
  {
    path: '/member-manage',
    name: 'member-manage',
    meta: { title: 'mrl.323187493254074368', keepAlive: true },
    component: () => import('./KnowledgeCommunityMemberManagePage.vue'),
  },
  {
    path: '/apply-member-list',
    name: 'apply-member-list',
    meta: { title: 'mrl.323182069868007424' },
    // Here and at community-data-analysis keepAlive is left unset, while the other three routes
    // set it.
    component: () => import('./ApplyMemberList.vue'),
  },
  {
    path: '/content-manage',
    name: 'content-manage',
    meta: { title: 'mrl.323187618709901312', keepAlive: true },
    component: () => import('./KnowledgeCommunityContentManagePage.vue'),
  },
  {
    path: '/community-data-analysis',
    name: 'community-data-analysis',
    meta: { title: 'mrl.323187900311277568' },
    component: () => import('./KnowledgeCommunityDataAnalysis.vue'),
  },
]
