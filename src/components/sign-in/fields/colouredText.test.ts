/*
 * Checks that entities are decoded, styles other than colour dropped, style sheets left out, and a
 * line break becomes its own part.
 */
import { expect, test } from 'vitest'
import { colouredText } from './colouredText'

test.each([
  ['星河 R&amp;D', [{ text: '星河 R&D' }]],
  ['热线：<span style="color: red; position: fixed">400</span>', [{ text: '热线：' }, { text: '400', color: 'red' }]],
  ['<iframe></iframe><input><style>p { color: red }</style>a<br>b', [{ text: 'a' }, { text: '\n' }, { text: 'b' }]],
])('of %s only words and colours are left', (markup, parts) => expect(colouredText(markup)).toEqual(parts))
