/*
 * Tries comments around the limits: blanks fail, one picture alone will do, and 499 letters with
 * two pictures make 501, one too many.
 */
import { expect, test } from 'vitest'
import { commentMistake } from './commentMistake'

const picture = '<img class="emoji-img-input" unicode="emoji3">'
test.each([
  ['', '', true],
  [' ', ' \n ', true],
  [picture, '', false],
  ['a'.repeat(500), 'a'.repeat(500), false],
  [`${'a'.repeat(499)}${picture}${picture}`, 'a'.repeat(499), true],
  ['good 😀', 'good 😀', true],
])('a comment %#', (markup, plain, isWrong) => expect(Boolean(commentMistake(markup, plain))).toBe(isWrong))
