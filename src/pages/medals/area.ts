/*
 * Routes of the medal wall and its two further pages, which share one `meta` object and so one
 * title; each page loads when it is opened.
 */
import type { AreaRoute } from '@/contracts/route'

const meta = { title: 'mrl.medals.title' }

export const routes: AreaRoute[] = [
  { path: '/medal-wall/index', name: 'medal-wall', meta, component: () => import('./MedalWall.vue') },
  { path: '/medal-wall/browse-medal', name: 'browse-medal', meta, component: () => import('./BrowseMedal.vue') },
  { path: '/medal-wall/medal-detailed', name: 'medal-detailed', meta, component: () => import('./MedalDetailed.vue') },
]
