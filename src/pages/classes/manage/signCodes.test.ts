/*
 * Checks the addresses behind the codes, with a pretended member, company and server.
 */
import { expect, test } from 'vitest'
import { root } from '@/common/root'
import { setTransport } from '@/common/request/http'
import { checkInCode, signCode } from './signCodes'

test('codes of a class, of its sign-ins, and on the shared site', async () => {
  Object.assign(window, { _domain_: 'https://learn.example.com/app/share', companyId: '5' })
  Object.assign(root.global, { currentUser: { id: '1', rootOrganization: { id: '9' } } })
  // Counts the requests, so that two codes for the same sign-in show whether each fetched a stamp
  // of its own.
  let stamp = 0
  setTransport(async () => ({ status: 200, body: JSON.stringify({ timeStamp: String(++stamp) }) }))
  const start = 'https://learn.example.com/app/wechat/#/qrScan?'
  expect(await checkInCode('7')).toBe(`${start}&businessId=7&businessType=9&organization=9`)
  expect([await signCode('7', '3'), await signCode('7', '3')]).toEqual(
    ['1', '2'].map((timeStamp) => `${start}signId=3&timeStamp=${timeStamp}&businessId=7&businessType=8&organization=9`),
  )
  // `/saas/` switches to the other kind of address. From `/saas/app/share` the end is cut at
  // `/app`, while the host `apps` stays whole, as the pattern wants a slash or the end after
  // `/app`.
  window._domain_ = 'https://apps.example.com/saas/app/share'
  expect(await checkInCode('7')).toBe(
    'https://apps.example.com/saas/app/wechat/#/qrScan?businessId=7&businessType=6&organization=9&company_id=5',
  )
})
