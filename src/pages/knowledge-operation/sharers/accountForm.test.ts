/*
 * Checks the account form's pure functions: the invite code, the rules by field, the body that is
 * sent and the choice of portrait.
 */
import { expect, test } from 'vitest'
import { accountBody, accountRules, avatarFor, codeMistake, emptyAccount, systemAvatars } from './accountForm'

test.each([
  [' 123456 ', false],
  ['12345', true],
  ['12345a', true],
  ['1234567', true],
  ['  ', true],
])('code "%s"', (code, isWrong) => expect(Boolean(codeMistake(code))).toBe(isWrong))

test('a name of blanks is none, and blanks around one are not sent', () => {
  const form = { ...emptyAccount(), tags: [{ id: '1', name: 'a' }], avatar: { id: '7', path: 'own.png' } }
  expect(accountRules({ ...form, name: '  ' }).name).toBeTruthy()
  // A field without a mistake yields false, so only messages would survive the filter.
  expect(Object.values(accountRules({ ...form, name: ' Anna ' })).filter(Boolean)).toEqual([])
  expect(accountBody({ ...form, name: ' Anna ' })).toMatchObject({ name: 'Anna', topicIds: '1', headPortrait: '7' })
})

test('a built-in portrait follows the kind of account, a picture of one’s own stays', () => {
  // Skips the first, so `second` has the id 2; kind 1 has a portrait with that id too, and its
  // path is taken. Ids beyond 6 match none.
  const [, second] = systemAvatars(0)
  expect(avatarFor(1, second!).path).toBe('images/knowledge-operation/organization_def_2.png')
  expect(avatarFor(1, { id: '1980000000000000001', path: 'own.png' }).path).toBe('own.png')
})
