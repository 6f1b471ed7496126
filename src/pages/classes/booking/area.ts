/*
 * Maps the paths for booking a classroom to pages that are imported only when their route opens.
 * Only `/classroom-book` asks to be kept alive, and only the form takes an `:id`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/classroom-book',
    name: 'classroom-book',
    meta: { title: 'mrl.classroom.27021', keepAlive: true },
    component: () => import('./ClassroomBookIndex.vue'),
  },
  {
    path: '/classroom-status',
    name: 'classroom-status',
    meta: { title: 'mrl.classroom.752947' },
    component: () => import('./ClassroomStatus.vue'),
  },
  {
    path: '/classroom-book-form/:id',
    name: 'classroom-book-form',
    meta: { title: 'mrl.classroom.27021' },
    component: () => import('./ClassroomBook.vue'),
  },
]
