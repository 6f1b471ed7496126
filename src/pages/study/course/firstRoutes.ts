/*
 * Declares the route of a course's page and asks for the course as soon as the page's component is
 * wanted.
 */
import type { AreaRoute } from '@/contracts/route'
import { askEarly } from './earlyCourse'

/** Links lead members straight to a course. */
export const routes: AreaRoute[] = [
  {
    path: '/study/course/detail/:id',
    name: 'course-detail-index',
    meta: { title: 'mrl.105055', keepAlive: true, guests: 'course' },
    // The request goes first, so the answer and the page's code travel side by side.
    component() {
      askEarly()
      return import('./detail/StudyCourse.vue')
    },
  },
]
