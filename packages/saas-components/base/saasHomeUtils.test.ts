/*
 * Tables of inputs and expected results for the count texts, the query reader and the partner link
 * check.
 */
import { expect, test } from 'vitest'
import { formatCount, getUrlQueryParam, isPartnerResourceLink } from './saasHomeUtils'

// The unit is chosen before rounding: 99,999 is 9.9999万, which one decimal turns into 10.0万. These
// texts need a current language that starts with `zh`.
test.each([
  [9999, 9999],
  [12_345, '1.2万'],
  [99_999, '10.0万'],
  [10_000_000, '1.0千万'],
  [123_456_789, '1.2亿'],
  ['', 0],
])('count %s reads %s', (count, text) => expect(formatCount(count)).toBe(text))
test.each([
  ['a', 'x?b=1&a=2', '2'],
  ['a', 'x?b=1', null],
  ['a', 'x', null],
])('%s of %s', (name, address, value) => expect(getUrlQueryParam(name, address)).toBe(value))
// The second address fails for want of http or https, the third because it contains `/discover/`.
test.each([
  ['https://p.example/resource-auth/third-party/h5', true],
  ['/resource-auth/third-party/h5', false],
  ['https://p.example/discover/resource-auth/third-party/h5', false],
])('%s', (address, isPartner) => expect(isPartnerResourceLink(address)).toBe(isPartner))
