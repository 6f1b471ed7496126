/*
 * Checks which typed addresses `webAddress` gives back in full and which it turns into undefined.
 */
import { expect, test } from 'vitest'
import { webAddress } from './webAddress'

// The blank and the capitals before `alert` don't hide the script's protocol.
test.each([
  ['https://a.example/x?y=1', 'https://a.example/x?y=1'],
  ['/static/a.html', new URL('/static/a.html', location.href).href],
  ['javascript:alert(1)', undefined],
  [' JavaScript:alert(1)', undefined],
  ['data:text/html,x', undefined],
  ['http://', undefined],
])('of the address "%s" is followed %s', (typed, followed) => expect(webAddress(typed)).toBe(followed))
