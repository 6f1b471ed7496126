/*
 * Maps the home, to-do and progress pages of a class to their paths. Home and to-do each have an
 * `out` path that loads the same component; the two home routes differ in meta, one with `guests`,
 * the other with `auth: false`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/classdetails/:id',
    name: 'classDetails',
    meta: { keepAlive: true, guests: 'train' },
    component: () => import('./ClassHome.vue'),
  },
  // Guests come here too, and are led home.
  {
    path: '/outClassDetails/:id',
    name: 'outClassDetails',
    meta: { keepAlive: true, auth: false },
    component: () => import('./ClassHome.vue'),
  },
  {
    path: '/outTodoList/:id',
    name: 'outTodoList',
    meta: { title: 'mrl.104377', keepAlive: true },
    component: () => import('./TodoPage.vue'),
  },
  {
    path: '/class/todo/:id',
    name: 'todo',
    meta: { title: 'mrl.104377', keepAlive: true },
    component: () => import('./TodoPage.vue'),
  },
  {
    path: '/class/progress/:id',
    name: 'progress',
    meta: { title: 'mrl.104469' },
    component: () => import('./ProgressPage.vue'),
  },
]
