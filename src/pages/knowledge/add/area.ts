/*
 * Routes to the five pages on which a knowledge item is put together: the form itself and the
 * pages for its category, tags, description and own tags. Each page's code is fetched only when
 * its route is first visited.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * One object serves all five routes, so a change made to it at run time would reach every one of
 * them.
 */
const meta = { keepAlive: true }

export const routes: AreaRoute[] = [
  {
    path: '/knowledge/add-knowledge',
    name: 'add-knowledge',
    meta,
    component: () => import('./AddKnowledge.vue'),
  },
  {
    path: '/knowledge/select-knowledge-category',
    name: 'select-knowledge-category',
    meta,
    component: () => import('./SelectCategory.vue'),
  },
  {
    path: '/knowledge/select-knowledge-tags',
    name: 'select-knowledge-tags',
    meta,
    component: () => import('./KnowledgeSelectTags.vue'),
  },
  {
    path: '/knowledge/select-knowledge-description',
    name: 'select-knowledge-description',
    meta,
    component: () => import('./SelectDescription.vue'),
  },
  {
    path: '/knowledge/knowledge-custom-tag',
    name: 'knowledgeCustomTag',
    meta,
    component: () => import('./KnowledgeAddTags.vue'),
  },
]
