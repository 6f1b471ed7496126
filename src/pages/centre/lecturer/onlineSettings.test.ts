/*
 * Checks how stored settings become the first query, the chosen filters and the page size; a
 * stored order of 2 asks with 0 but shows nothing as chosen.
 */
import { expect, test } from 'vitest'
import { startOf } from './onlineSettings'

test.each([
  [{ order: '2', orderField: '1', lAppOLineCount: 5 }, { order: 0, orderField: 1 }, { order: '', orderField: 1 }, 5],
  [{ order: '1', orderField: 3 }, { order: 1, orderField: 3 }, { order: 1, orderField: 3 }, 10],
  [{}, { order: 0, orderField: 0 }, { order: 0, orderField: 0 }, 10],
])('%j', (settings, first, chosen, pageSize) =>
  expect(startOf(JSON.stringify(settings))).toMatchObject({ first, chosen, pageSize }),
)
test('a link without settings still shows the list', () => expect(startOf('{broken').pageSize).toBe(10))
