/*
 * Pins down how the markup of a comment box is tidied, turned into codes and measured. Comments
 * and replies are measured differently, which the cases at the limit of 3000 show.
 */
import { expect, test } from 'vitest'
import { commentMistake, deleteBrAndSpace, handleEmoij, replyMistake } from './commentText'

const picture = (n: number) => `<img class="emoji-img-input" src="e/${n}.png" alt="" unicode="emoji${n}">`

// Only the first single line break goes, so the one after "b" stays.
test.each([
  [undefined, ''],
  [' a&nbsp;<DIV><BR></DIV><br>b<br> ', 'a' + 'b<br>'],
])('a box with %o holds %o', (markup, text) => expect(deleteBrAndSpace(markup)).toBe(text))

test('pictures travel as their codes', () => {
  expect(handleEmoij(`a${picture(12)}<img src="x.png">${picture(7)}`)).toBe('a&#xemoji12;<img src="x.png">&#xemoji7;')
})

// 2999 letters and one picture make 3000, which is still allowed; a second picture makes 3001.
// Line breaks don't count: the 4000 characters of the third case come to 2000.
test.each([
  ['a'.repeat(2999), 1, undefined],
  ['a'.repeat(2999), 2, 'mrl.202408'],
  ['a\n'.repeat(2000), 0, undefined],
  ['well 😀', 0, 'mrl.1065564'],
  [' ', 0, 'mrl.202407'],
])('a comment of %#', (text, pictures, mistake) => {
  const found = commentMistake(text + picture(1).repeat(pictures), text)
  if (mistake) expect(found).toBeTruthy()
  else expect(found).toBeUndefined()
})

// One picture is 63 characters of markup without spaces, so 60 of them make 3780.
test('in a reply pictures count with their markup', () =>
  expect([replyMistake(picture(1)), Boolean(replyMistake(picture(1).repeat(60)))]).toEqual([undefined, true]))
