/*
 * Checks which cover `coverOf` picks after an edit: each row holds the new text, the earlier text
 * with its cover, and the cover expected, while its first column completes the test's name.
 */
import { expect, test } from 'vitest'
import { coverOf } from './words'

const text = (picture: string) => `<p>a<img src="${picture}"></p>`

test.each([
  ['a new text', text('/b.png'), '', '', '/b.png'],
  ['another picture in place of the first', text('/b.png'), text('/a.png'), '/a.png', '/b.png'],
  [
    'the same where the cover is a path',
    text('/b.png'),
    text('https://site.test/default/a.png'),
    'default/a.png',
    '/b.png',
  ],
  ['the picture taken out', '<p>a</p>', text('/a?id=1&amp;of=2'), '/a?id=1&of=2', ''],
  ['a cover of its own', text('/b.png'), '<p>a</p>', '/own.png', '/own.png'],
])('the cover after %s', (_, html, content, img, cover) => expect(coverOf(html, { content, img })).toBe(cover))
