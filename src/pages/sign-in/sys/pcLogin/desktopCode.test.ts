/*
 * Shows that a text counts as a desktop's code by its marker alone, while reading it takes both
 * values by position and keeps a further `=`, as in `ab=c`.
 */
import { expect, test } from 'vitest'
import { isDesktopCode, readDesktopCode } from './desktopCode'

test.each([
  ['https://x.example/login?loginUUid=ab=c&org=7&t=1', { key: 'ab=c', organizationId: '7' }],
  ['https://x.example/login?loginUUid=abc', undefined],
  ['loginUUid', undefined],
  ['https://x.example/?loginUUid=&org=7', undefined],
])('%s', (text, code) => {
  expect(isDesktopCode(text)).toBe(true)
  expect(readDesktopCode(text)).toEqual(code)
})
