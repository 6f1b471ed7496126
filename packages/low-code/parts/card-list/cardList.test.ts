import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import { createPage } from '../../core/page'
import { bound, container } from '../../site/form'
import { shown } from '../../site/lists'
import PageDesignCanvas from '../layout/design/PageDesignCanvas.vue'
import { partCompData, type ValueShape } from './valueShape'

test('a card list says what stands in its records, by the components of the card', () => {
  const name = shown('name0001', 'Name')
  const layout = container('layout', 'layout01', [
    [bound('number', 'cost0001', 'cost', 'Cost', { dataType: 'DECIMAL' })],
  ])
  const [data] = partCompData({
    dataSource: 'dataObject',
    fieldList: [{ code: 'name', rightValue: 'name0001', dataType: 'SHORT_TEXT' }],
    childList: [[name, layout, shown('none0001')]],
  })
  expect(data!.children![0]!.children!.map(({ code, dataType }) => [code, dataType])).toEqual([
    ['id', 'SHORT_TEXT'],
    ['name0001', 'SHORT_TEXT'],
    ['cost0001', 'DECIMAL'],
  ])
})

test('in the designer a card takes what a card may hold, and a list inside it its records from the card', async () => {
  const page = createPage({ pageId: '1' })
  page.pageInfor = [container('card-list', 'cards001', [[]], { colLength: 2 })]
  const canvas = mount(PageDesignCanvas, { props: { page } })
  await expect.poll(() => canvas.findAll('.design-list').length, { timeout: 10_000 }).toBe(2)
  const drop = (component: PageComponent) => {
    const data: Record<string, string> = { animation: 'move', compInfo: JSON.stringify(component) }
    const event = Object.assign(new Event('drop', { bubbles: true }), {
      dataTransfer: { getData: (key: string) => data[key] ?? '' },
    })
    canvas.find('.design-list .design-list').element.dispatchEvent(event)
    return nextTick()
  }
  const inCard = () => page.pageInfor[0]!.compAttr.childList![0]!
  await drop(bound('input', 'fld00001', 'a', 'A'))
  await drop(container('layout', 'layout01', [[bound('input', 'fld00002', 'b', 'B')]]))
  expect(inCard()).toEqual([])
  await drop(bound('select', 'sel00001', 'c', 'C'))
  await drop(container('card-list', 'cards002', [[]], { openInterfaceBind: true }))
  expect(inCard().map(({ compAttr }) => [compAttr.uid, compAttr.openInterfaceBind])).toEqual([
    ['sel00001', undefined],
    ['cards002', false],
  ])
  const shape = () => (page.pageInfor[0]!.compAttr.definedSaaSData as ValueShape[])[0]!.children![0]!.children!
  // The list in the card says what it holds once it is drawn.
  await expect.poll(() => shape().map(({ code }) => code)).toEqual(['id', 'sel00001', 'cards002'])
})
