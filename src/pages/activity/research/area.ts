/*
 * Declares the routes of the questionnaires: the paper, its admin page and the list, which has two
 * addresses. The paper and list loaders are shared by the routes that show the same component.
 */
import type { AreaRoute } from '@/contracts/route'

const page = () => import('./ActivityResearch.vue')
const list = () => import('./ActivityResearchResearchList.vue')

/**
 * The first two paths are told apart by their number of segments: three values after `research`
 * mean that the first is the type.
 */
export const routes: AreaRoute[] = [
  {
    path: '/activity/research/:id/:businessId',
    name: 'activity-research-main',
    meta: { title: 'mrl.105051' },
    component: page,
  },
  {
    path: '/activity/research/:type/:id/:businessId',
    name: 'activity-research',
    meta: { title: 'mrl.105051' },
    component: page,
  },
  {
    path: '/activity/research-admin/:id',
    name: 'activity-research-admin',
    meta: { title: 'mrl.105051' },
    component: () => import('./AdminInvestigation.vue'),
  },
  {
    path: '/activity/research-list',
    name: 'activity-research-list',
    meta: { title: 'mrl.105051', keepAlive: true },
    component: list,
  },
  // From the bottom navigation.
  { path: '/home/research', name: 'home-research', parent: 'home', meta: { title: 'mrl.105051' }, component: list },
]
