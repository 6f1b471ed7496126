import type { AreaRoute } from '@/contracts/route'

const title = 'mrl.subject.110622'
const page = () => import('./TaskStudy.vue')

/** A page of its own, and a tab of the home. */
export const routes: AreaRoute[] = [
  { path: '/task/study', name: 'taskStudy', meta: { title, auth: false, keepAlive: true }, component: page },
  {
    path: '/home/task/study',
    name: 'home-task-study',
    parent: 'home',
    meta: { title, hasOwnHeader: true },
    component: page,
  },
]
