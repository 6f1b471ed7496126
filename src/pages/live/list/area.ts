/*
 * Puts one list page behind two routes: its own address, and one under home with a tab.
 */
import type { AreaRoute } from '@/contracts/route'

const page = () => import('./GenseeList.vue')
const title = 'mrl.105059'

export const routes: AreaRoute[] = [
  { path: '/activity/gensee', name: 'activity-gensee-list', meta: { title, keepAlive: true }, component: page },
  { path: '/home/gensee/:tab', name: 'home-gensee', parent: 'home', meta: { title }, component: page },
]
