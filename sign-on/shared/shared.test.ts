import { beforeEach, expect, test, vi } from 'vitest'
import { platformOf, BridgePlatformType as platform } from './bridge'
import { query, readState, safeId } from './query'
import { codeOf, decode, encode } from './ticket'

beforeEach(() => void (window.mrlEdition = { ticketKey: 'an edition key of 32 characters..' }))

test('a ticket names the account in the way of its type; a damaged one names nobody', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  expect(decode(encode('林夏'))).toBe('林夏')
  expect(encode('')).toBe('')
  expect(codeOf('as it is', '1')).toBe('as it is')
  expect(codeOf('linxia', '2')).toBe(encode('linxia'))
  expect(codeOf(encode('portal&linxia&9'), '')).toBe(encode('linxia'))
  expect(codeOf('no ticket', '')).toBe('')
})

test.each([
  ['?a=1&b=x%2Fy', 'b', 'x/y'],
  ['?name=%u6797+1', 'name', '林+1'],
  ['?ab=1', 'b', ''],
])('%s: %s', (search, name, value) => expect(query(name, search)).toBe(value))
test('a state holds the company and the page; what follows a second comma is dropped', () =>
  expect(readState('c-1,/x?a=1@b=2,more')).toEqual({ companyId: 'c-1', module: '/x?a=1&b=2' }))
test.each([
  ['5f0c-1a', '5f0c-1a'],
  ['../x', ''],
  ['1&b=2', ''],
])('id %s', (id, safe) => expect(safeId(id)).toBe(safe))
test.each([
  ['wxwork MicroMessenger', platform.WXWORK],
  ['MicroMessenger Android', platform.WECHAT],
  ['iPhone', platform.H5],
  ['Macintosh', platform.PC],
])('%s', (agent, number) => expect(platformOf(agent)).toBe(number))
