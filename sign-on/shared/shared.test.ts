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
test.each([
  ['c-1,/x?a=1@b=2,more', '/x?a=1&b=2'],
  ['c-1,%2Fx%3Fa%3D1%2C2%26b%3D%2541', '/x?a=1,2&b=%41'],
  ['c-1', undefined],
])('the state %s holds the company and the page; what follows a second comma is dropped', (state, module) =>
  expect(readState(state)).toEqual({ companyId: 'c-1', module }),
)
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
