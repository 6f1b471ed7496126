/*
 * Checks which notes are refused for their length or their signs, and where the keyword gets
 * marked.
 */
import { expect, test } from 'vitest'
import { noteMistake, replaceKeyWords } from './noteText'

test.each([
  ['a'.repeat(1000), true],
  ['a'.repeat(1001), false],
  ['上锁挂牌，见 3.2 节 (a)*', true],
  ['go → there', false],
  ['①', false],
  ['😀', false],
  ['1\u20E3', false],
])('a note of %s: %s', (text, isRight) => expect(noteMistake(text) === undefined).toBe(isRight))

// The keyword is plain text: brackets and star are no pattern, the b in the class stays untouched,
// and an entity matches as its sign.
test.each([
  [
    '<p class="b">a&nbsp;b (b*</p>',
    'b',
    '<p class="b">a&nbsp;<span class="ql-font-serif">b</span> (<span class="ql-font-serif">b</span>*</p>',
  ],
  ['<p>f(x)*</p>', '(x)*', '<p>f<span class="ql-font-serif">(x)*</span></p>'],
  ['<p>a &lt;b&gt;</p>', '<b>', '<p>a <span class="ql-font-serif">&lt;b&gt;</span></p>'],
  ['<p>a</p>', '', '<p>a</p>'],
])('%s with %s marked', (markup, keyword, marked) => expect(replaceKeyWords(markup, keyword)).toBe(marked))
