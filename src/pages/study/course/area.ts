import { followKeptTime } from '@/components/study/learned/followKeptTime'
import type { AreaRoute } from '@/contracts/route'
import { askEarly } from './earlyCourse'

// Areas load right after the entry: what was learned before the app ended arrives whichever page opens first.
followKeptTime()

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
