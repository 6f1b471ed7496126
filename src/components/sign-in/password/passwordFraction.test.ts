/*
 * Checks the eight-character limit and two to four kinds of characters; spaces and Chinese
 * characters count as the fourth.
 */
import { expect, test } from 'vitest'
import { passwordFraction } from './passwordFraction'

test.each([
  ['aB1!aB1', 1],
  ['aB1!aB1x', 3],
  ['abcdEF12', 2],
  ['abcdef12', 1],
  ['abcdef 1', 2],
  ['abcdEF1 ', 3],
  ['密码abcdEF', 2],
  ['', 1],
])('"%s" scores %d', (password, score) => expect(passwordFraction(password)).toBe(score))
