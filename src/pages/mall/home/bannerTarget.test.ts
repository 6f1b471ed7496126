/*
 * Checks which banner links lead to a mall page.
 */
import { expect, test } from 'vitest'
import { bannerTarget } from './bannerTarget'

// `constructor` is tried because a plain object would find an inherited member under that name,
// where a Map finds nothing.
test.each([
  ['https://x.example/#/integral-mall/detail/7', 'integral-mall-detail'],
  ['/integral-mall/notices/42', 'integral-mall-noticeDetails'],
  ['/news/42', undefined],
  ['/constructor/42', undefined],
])('a banner with %s opens %s', (url, name) => {
  expect(bannerTarget(url)?.name).toBe(name)
})
