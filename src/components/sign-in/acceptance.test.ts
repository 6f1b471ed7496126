/*
 * Runs acceptance against the browser's storage and the home store: from a company without a
 * record, through accepting, to agreements that differ from the accepted ones.
 */
import { beforeEach, expect, test } from 'vitest'
import { useHomeStore } from '@/common/stores/home/home.store'
import { acceptAgreement, agreementState } from './acceptance'

const kept = () => JSON.parse(localStorage.getItem('agencyConfigLocal')!) as object
beforeEach(() => Object.assign(window, { companyId: 'a', companyName: 'A' }))

test('each company’s acceptance is kept, and a change of its agreements noticed', () => {
  localStorage.setItem('agencyConfigLocal', '{"b":{"en":{}}}')
  // Company b has a record, but the current company is a, so nothing counts as accepted yet.
  expect(agreementState()).toBe('new')
  useHomeStore().SET_AGENCY_CONFIG({ en: { isAppUserCustom: 1 } })
  acceptAgreement()
  expect(kept()).toEqual({ b: { en: {} }, a: { en: { isAppUserCustom: 1 } } })
  expect(agreementState()).toBe('accepted')
  useHomeStore().SET_AGENCY_CONFIG({ en: { isAppUserCustom: 0 } })
  expect(agreementState()).toBe('changed')
})

// The first value can't be parsed; the others are valid JSON but no records by company.
test.each(['{broken', 'null', '[]', '7'])('a damaged record "%s" is overwritten', (damaged) => {
  localStorage.setItem('agencyConfigLocal', damaged)
  acceptAgreement()
  expect(Object.keys(kept())).toEqual(['a'])
})
