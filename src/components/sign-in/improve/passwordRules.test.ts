/*
 * Runs each password through all rules; the three results stand in the order of the list: length,
 * mixture, characters that are ruled out.
 */
import { expect, test } from 'vitest'
import { PasswordRuleList } from './passwordRules'

// The empty password fails the mixture too, because "only digits" also matches nothing at all.
test.each([
  ['abc123', [true, true, true]],
  ['abcdefghij0123456789', [true, true, true]],
  ['ab1!', [false, true, true]],
  ['123456', [true, false, true]],
  ['abcdef', [true, false, true]],
  ['!#$%^&*', [true, false, true]],
  ['^^^^^^1', [true, true, true]],
  ['@abc123', [true, false, true]],
  ['abc 123', [true, true, false]],
  ['abc密123', [true, true, false]],
  ['', [false, false, false]],
])('"%s"', (password, checks) => expect(PasswordRuleList.map(({ test }) => test(password))).toEqual(checks))
