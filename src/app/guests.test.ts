/*
 * Checks which pages a guest may open, first with the home store as it starts and then with a
 * tenant's rules patched into it. The rules live in that shared store, so it is reset before each
 * case. A second test reads the areas' route tables, because guestMayBrowse decides by the mark
 * that a record carries.
 */
import { beforeEach, expect, test } from 'vitest'
import { useHomeStore } from '@/common/stores/home/home.store'
import type { AreaRoute, RouteMeta } from '@/contracts/route'
import { guestMayBrowse } from './guests'

beforeEach(() => useHomeStore().$reset())

test.each<[string, RouteMeta['guests'], boolean, boolean]>([
  ['/study/course/detail/7', 'course', false, true],
  ['/study/subject/detail/7', 'subject', false, false],
  ['/branch-list/7/42', 'named', false, true],
  ['/branch-list/7/43', 'named', false, false],
  ['/newAndHotList', 'page', false, true],
  ['/branch-list/7/43?from=42', 'named', false, false],
  ['/rank', undefined, false, false],
  ['/home?id=7', 'home', false, true],
  ['/home/profile', undefined, false, false],
])(
  '%s (%s) for guests: %s at first, %s in a tenant that opens its home, courses and page 42',
  (fullPath, guests, atFirst, then) => {
    // The same target is asked about twice, so only the store can change the answer.
    // /branch-list/7/42 contains the open page 42 and passes; /branch-list/7/43?from=42 has it
    // only in the query, which is cut off first.
    const to = { fullPath, meta: { guests } }
    expect(guestMayBrowse(to)).toBe(atFirst)
    useHomeStore().$patch({ enableListPage: ['42'], enableDetailBrowse: { course: true }, isHomeOpen: true })
    expect(guestMayBrowse(to)).toBe(then)
  },
)

test('the pages that tenants open say so in their records', () => {
  const areas = import.meta.glob<AreaRoute[]>('/src/pages/**/area.ts', { eager: true, import: 'routes' })
  const all = (routes: AreaRoute[]): AreaRoute[] => routes.flatMap((route) => [route, ...all(route.children ?? [])])
  const open = all(Object.values(areas).flat()).flatMap(({ name, meta }) => (meta?.guests ? [[name, meta.guests]] : []))
  expect(Object.fromEntries(open)).toMatchObject({
    'home-index': 'home',
    'course-detail-index': 'course',
    'subject-detail-index': 'subject',
    classDetails: 'train',
    newAndHotList: 'page',
    BranchSHowMore: 'page',
  })
})
