/*
 * Offers one lazily loaded subject list under two addresses, one of its own and one within the
 * home page.
 */
import type { AreaRoute } from '@/contracts/route'

const component = () => import('./SubjectListPage.vue')
const meta = { title: 'mrl.105075', keepAlive: true }

export const routes: AreaRoute[] = [
  { path: '/study/subject/index', name: 'subject-list', meta, component },
  // From the bottom navigation.
  { path: '/home/subject', name: 'home-subject', parent: 'home', meta, component },
]
