/*
 * Checks the signature and the shortened name that are prepared for the live service; no request
 * is sent.
 */
import { expect, test } from 'vitest'
import { profileOf, sign, signedOptions } from './vhallOptions'

const keys = { appKey: 'app', secretKey: 'secret' }

test('what goes to the live service is signed field by field, in their order', () => {
  const {
    account,
    app_key,
    email,
    roomid,
    signedat,
    username,
    sign: signature,
  } = signedOptions('42', { id: 'm1', fullName: '林夏' }, keys)
  expect(signature).toBe(sign({ account, app_key, email, roomid, signedat, username }, 'secret'))
  // The same values with the first two swapped: the digest depends on the order of the fields.
  expect(signature).not.toBe(sign({ app_key, account, email, roomid, signedat, username }, 'secret'))
  // Ten digits are seconds; milliseconds would have thirteen.
  expect(signedat).toMatch(/^\d{10}$/)
})

test.each([
  ['名'.repeat(27), '名'.repeat(27)],
  ['名'.repeat(28), `${'名'.repeat(27)}...`],
])('the name %s reaches the service as %s', (fullName, nick_name) => {
  expect(profileOf({ id: 'm1', fullName }, keys)).toMatchObject({ nick_name, third_user_id: 'm1' })
  // Without a portrait the field is left out, not sent empty, so the signature doesn't cover it
  // either.
  expect(profileOf({ id: 'm1', fullName }, keys)).not.toHaveProperty('head')
})
