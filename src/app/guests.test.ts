import { beforeEach, expect, test } from 'vitest'
import { useHomeStore } from '@/common/stores/home/home.store'
import { guestMayBrowse } from './guests'

beforeEach(() => useHomeStore().$reset())

test.each([
  ['/business-home?id=7', true, true],
  ['/study/course/detail/7', false, true],
  ['/study/subject/detail/7', false, false],
  ['/branch-list/7/42', false, true],
  ['/branch-list/7/43', false, false],
  ['/news/7/1/1', false, true],
  ['/rank', false, false],
  ['/home?id=7', false, true],
  ['/home/profile', false, false],
])('%s for guests: %s at first, %s in a tenant that opens its home, courses and page 42', (path, atFirst, then) => {
  expect(guestMayBrowse(path)).toBe(atFirst)
  useHomeStore().$patch({ enableListPage: ['42'], enableDetailBrowse: { course: true }, isHomeOpen: true })
  expect(guestMayBrowse(path)).toBe(then)
})
