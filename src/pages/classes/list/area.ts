/*
 * Two routes show the same list page with the same meta, one at an address of its own and one
 * under `home`.
 */
import type { AreaRoute } from '@/contracts/route'

const page = () => import('./ActivityClassList.vue')
const meta = { title: 'mrl.105076', keepAlive: true }

export const routes: AreaRoute[] = [
  { path: '/activity/classes/list', name: 'activity-class-list', meta, component: page },
  { path: 'classlist', name: 'home-classlist', parent: 'home', meta, component: page },
]
