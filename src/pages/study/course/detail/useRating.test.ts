/*
 * Rates two courses on a 100-point scale and checks the home list.
 */
import { expect, test } from 'vitest'
import { useHomeStore } from '@/common/stores/home/home.store'
import type { CoursePage } from './coursePage'
import type { MovingOn } from './movingOn/useMovingOn'
import { useRating } from './useRating'

const rate = (courseId: string, average: number) =>
  useRating(
    { courseId, isPlain: true, isPreview: true } as unknown as CoursePage,
    { score: false },
    {} as MovingOn,
  ).changeScore(average)

test('a new rating stands in the row that the search has found, in points like the others there', () => {
  const home = useHomeStore()
  home.$patch({ homeCourseList: [{ id: 'found', avgScore: 9.2 }], searchCourseListSelectIndex: 0 })
  rate('found', 80)
  // 80 becomes 8 in the selected row; the 50 belongs to a course with another id, so the row stays
  // at 8 and doesn't turn into 5.
  rate('another', 50)
  expect(home.homeCourseList).toEqual([{ id: 'found', avgScore: 8 }])
})
