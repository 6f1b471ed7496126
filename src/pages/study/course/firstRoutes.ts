import { followKeptTime } from '@/components/study/learned/followKeptTime'
import type { AreaRoute } from '@/contracts/route'
import { askEarly } from './earlyCourse'

// Here, as this comes with the entry: what was learned before the app ended arrives whichever page opens first.
followKeptTime()

/** Links lead members straight to a course. */
export const routes: AreaRoute[] = [
  {
    path: '/study/course/detail/:id',
    name: 'course-detail-index',
    meta: { title: 'mrl.105055', keepAlive: true, guests: 'course' },
    component() {
      askEarly()
      return import('./detail/StudyCourse.vue')
    },
  },
]
