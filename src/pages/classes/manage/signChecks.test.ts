/*
 * Changes one field at a time in a sign-in that is right, and checks which fields then carry a
 * message.
 */
import { expect, test } from 'vitest'
import { checkSign } from './signChecks'

/**
 * The name has exactly the 100 characters allowed; one more fails.
 */
const good = { name: 'x'.repeat(100), place: '', startTime: 20, endTime: 30 }
test.each([
  ['a long name, no place', {}, []],
  ['a name of spaces', { name: '  ' }, ['name']],
  ['a name too long', { name: 'x'.repeat(101) }, ['name']],
  ['a place too long', { place: 'x'.repeat(101) }, ['place']],
  ['an emoji', { place: '😀' }, ['place']],
  ['no length', { endTime: 20 }, ['endTime']],
  ['to the end of the class', { endTime: 40 }, ['endTime']],
  ['from its first moment', { startTime: 10 }, ['startTime']],
])('a sign-in with %s', (_name, change, wrong) => {
  // The class runs from 10 to 40, and both ends count as outside: a sign-in may neither start at
  // 10 nor end at 40.
  const errors = checkSign({ ...good, ...change }, { startTime: 10, endTime: 40 })
  expect(
    Object.entries(errors)
      .filter(([, message]) => message)
      .map(([field]) => field),
  ).toEqual(wrong)
})
