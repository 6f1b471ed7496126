/*
 * Checks that no id can leave its place in a path, while harmless dots and long numbers stay
 * unchanged.
 */
import { expect, test } from 'vitest'
import { idPath } from './paths'

test.each([
  [['1900000000000000001', 7], '1900000000000000001/7'],
  [['a?b#c/d'], 'a%3Fb%23c%2Fd'],
  [['..', '.', '', undefined, '../../a', 'a\\..\\b'], '-/-/-/-/-/-'],
  [['...', '1..2'], '.../1..2'],
])('the ids %j stay in their places of a path', (ids, path) => {
  expect(idPath(...ids)).toBe(path)
})
