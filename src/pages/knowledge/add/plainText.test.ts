/*
 * Sends text through asParagraphs and a real DOM and back, with signs, an empty line and outer
 * spaces, then checks that withoutEnd takes off just the added break.
 */
import { expect, test } from 'vitest'
import { asParagraphs, withoutEnd } from './plainText'

test.for(['a<b & "c"', 'first\n\nthird <b>', ' spaced '])('%j comes out of an editor as it went in', (text) => {
  const place = document.createElement('div')
  place.innerHTML = asParagraphs(text)
  expect([...place.children].map(({ textContent }) => textContent).join('\n')).toBe(text)
  expect(withoutEnd(`${text}\n`)).toBe(text)
})
