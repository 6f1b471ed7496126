/*
 * Loads a page from a mocked definition and checks that each typed text, given in the query or as
 * a default, becomes a value of its `dataType`.
 */
import { expect, test, vi } from 'vitest'
import { loadPage } from './loadPage'
import { createPage } from './page'

const paramList = [
  { id: 'p1', name: 'urgent', dataType: 'LOGICAL' },
  { id: 'p2', name: 'days', dataType: 'INTEGER' },
  { id: 'p3', name: 'id', dataType: 'SHORT_TEXT' },
]
const variableConfig = [
  { id: 'v1', name: 'count', dataType: 'INTEGER', defaultValue: '0' },
  { id: 'v2', name: 'isOpen', dataType: 'LOGICAL', defaultValue: 'false' },
  { id: 'v3', name: 'code', dataType: 'SHORT_TEXT', defaultValue: '007' },
]
vi.mock('./request/definition.api', () => ({
  // Vitest hoists the mock above the constants, so they may be read only inside this call, once
  // they are set.
  getPageInfo: () =>
    Promise.resolve({ code: 0, data: { PageInfor: [], AppInfor: { default: { paramList, variableConfig } } } }),
  getErrorCodeList: () => Promise.resolve({}),
}))

test('parameters and variables begin as what they are, not as the texts that stand for them', async () => {
  // The id must be all digits, or `loadPage` refuses before it uses the definition; "0012" keeps
  // its zeros as SHORT_TEXT.
  const page = createPage({ pageId: '1', query: { urgent: 'false', days: '3', id: '0012' } })
  await loadPage(page)
  expect(page.varMap.paramList.map(({ value }) => value)).toEqual([false, 3, '0012'])
  expect(page.varMap.variableConfig.map(({ defaultValue }) => defaultValue)).toEqual([0, false, '007'])
})
