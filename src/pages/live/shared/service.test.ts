import { expect, test } from 'vitest'
import { serviceOf } from './service'

test.each([
  [undefined, 'gensee'],
  ['', 'gensee'],
  [0, 'gensee'],
  ['3', 'gensee'],
  [7, 'vhall'],
  ['12', 'vhall'],
  [4, 'vhall'],
  // Numbers that both kinds of lives are given: the room itself must be asked.
  [14, undefined],
  ['9', undefined],
])('kind %s of a live tells the service %s', (code, service) => {
  expect(serviceOf(code)).toBe(service)
})
