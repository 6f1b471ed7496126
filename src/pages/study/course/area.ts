import type { AreaRoute } from '@/contracts/route'
import { askEarly } from './earlyCourse'

export const routes: AreaRoute[] = [
  {
    path: '/study/course/detail/:id',
    name: 'course-detail-index',
    meta: { title: 'mrl.105055', keepAlive: true },
    component() {
      askEarly()
      return import('./detail/StudyCourse.vue')
    },
  },
]
