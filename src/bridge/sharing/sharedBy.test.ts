/*
 * Checks that a signed-in member's id and the channel are added to an article link once, and that
 * the links of guests and empty links stay as they are.
 */
import { beforeEach, expect, test } from 'vitest'
import { root } from '@/common/root'
import { sharedBy } from './sharedBy'

beforeEach(() => (root.global.currentUser = { id: '7' } as typeof root.global.currentUser))

// `company_id` stands before the `#` and doesn't count as the route's query, so the first row is
// joined with `?`, the second with `&`.
test.each([
  ['https://a.example/app/wechat?company_id=1/#/artical-detail/5', '?memberId=7&source=3'],
  ['https://a.example/#/artical-detail/5?start=2', '&memberId=7&source=3'],
  ['https://a.example/#/artical-detail/5?memberId=9&source=0', ''],
  ['', ''],
])('"%s" gets "%s"', (link, more) => {
  const shared = sharedBy(link, 'link')
  expect(shared).toBe(link + more)
  expect(sharedBy(shared, 'qq')).toBe(shared)
})

test('guests share links without a name', () => {
  delete root.global.currentUser
  expect(sharedBy('https://a.example/#/artical-detail/5', 'wechat')).toBe('https://a.example/#/artical-detail/5')
})
