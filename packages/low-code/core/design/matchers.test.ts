/*
 * Tries both matchers with members, limits and texts in the wrong brackets.
 */
import { expect, test } from 'vitest'
import { RangeMatcher, SetMatcher } from './matchers'

test('a range holds numbers and the codes of characters, a set what it names', () => {
  const digits = new RangeMatcher('[48,57]')
  expect(['5', 50, 'a', '', 57, 58].map((value) => digits.has(value))).toEqual([true, true, false, false, true, false])
  const letters = new SetMatcher('{a,b,3}')
  // `has` goes to `map` without its object, which works because it is an arrow function held by
  // the instance.
  expect(['a', 3, 'c', ''].map(letters.has)).toEqual([true, true, false, false])
  expect(['{a}', '[1,2]', '{a'].map((text) => [SetMatcher.is(text), RangeMatcher.is(text)])).toEqual([
    [true, false],
    [false, true],
    [false, false],
  ])
})
