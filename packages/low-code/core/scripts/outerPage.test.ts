import { expect, test } from 'vitest'
import { nextTick, watch } from 'vue'
import { createPage } from '../page'
import { outerInterface } from './outerPage'

test('what was built outside reads and writes the page by the names that it knows, and follows it', async () => {
  const page = createPage({ pageId: '7' })
  const outer = outerInterface(page)
  const seen: unknown[] = []
  watch(
    () => outer.saasData.field001,
    (value) => seen.push(value),
  )
  outer.setSaasData({ field001: 1 })
  await nextTick()
  page.updateSaasData({ uid: 'field001', data: 2 })
  await nextTick()
  expect([seen, outer.sassData, page.saasData]).toEqual([[1, 2], { field001: 2 }, { field001: 2 }])
  outer.changePageInfor([{ compName: 'input', compAttr: { uid: 'field001' } }])
  outer.setTempAppData({ key: 'chosen', value: 'a' })
  expect([page.pageInfor.length, outer.PageInfor.length, outer.tempAppData.chosen, outer.outerPageId]).toEqual([
    1,
    1,
    'a',
    '7',
  ])
})
