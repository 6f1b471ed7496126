/*
 * Checks the rules for dropping, moving and copying components, from the plain functions up to a
 * mounted canvas. The designer tests work on a page's own lists and read the result back as uids.
 * Their drops depend on each other: one drop uses up the marker and leaves the lists as the next
 * one finds them. The last test sends drop events through the DOM, so the payload is read from
 * texts as in a real drag.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import { createPage } from '../../../core/page'
import { bound, container } from '../../../site/form'
import { positionOf } from './dropMask'
import { refusalOf } from './dropRules'
import PageDesignCanvas from './PageDesignCanvas.vue'
import { makeDesigner } from './useDesigner'

const field = (uid: string) => bound('input', uid, uid, uid)
const names = (list: PageComponent[]) => list.map(({ compAttr }) => compAttr.uid)

test('a container refuses what may not stand in it', () => {
  const layout = container('layout', 'layout01', [[]])
  const form = container('form-component', 'form0001', [[]])
  const cards = container('card-list', 'cards001', [[]])
  // The first owner is the innermost, so [layout, form] asks about a layout that stands in a form.
  // That is why a sub-form-app is accepted there, yet refused in a layout alone.
  const at = (owners: PageComponent[], compName: string, type = 'form', isPart = false) =>
    refusalOf(owners, { component: { compName, type, compAttr: { uid: 'x' } } }, isPart)
  expect([
    at([], 'form-component'),
    at([layout], 'form-component'),
    at([], 'sub-form-app'),
    at([layout, form], 'sub-form-app'),
    at([layout], 'sub-form-app'),
    at([form], 'menu', 'base'),
    at([layout, cards], 'input'),
    at([layout, cards], 'select'),
    at([layout], 'form-component', 'form', true),
    at([layout, cards], 'input', 'form', true),
  ]).toEqual([
    undefined,
    '表单组件不支持拖入布局组件中！',
    '子表单组件只能存在表单组件内！',
    undefined,
    '子表单只能拖入表单组件内！',
    '表单内不支持拖入该组件！',
    '当前组件不支持拖入卡片列表组件',
    undefined,
    undefined,
    '当前组件不支持拖入卡片列表组件',
  ])
})

test('components move between lists, lose their field at the border of a form, and copies have uids of their own', () => {
  const page = createPage({ pageId: '1' })
  page.pageInfor = [
    container('form-component', 'form0001', [[field('fld00001'), field('fld00002'), field('fld00003')]]),
    container('layout', 'layout01', [[]]),
  ]
  const [form, layout] = page.pageInfor as [PageComponent, PageComponent]
  const [fields, column] = [form.compAttr.childList![0]!, layout.compAttr.childList![0]!]
  const designer = makeDesigner(page)
  // A drag carries text, so the component arrives as a clone. The drop finds the standing one by
  // its uid and moves that, which keeps the object on the page.
  const payload = (component: PageComponent) => ({
    animation: 'layout',
    component: JSON.parse(JSON.stringify(component)) as PageComponent,
    fromFormComponent: true,
  })
  // The marker names a neighbour, not an index. Its place is looked up after the moved field has
  // left the list: without fld00001 the third field is at index 1, which gives 2, 1, 3.
  designer.marker = { list: fields, before: fields[2] }
  designer.drop([form], fields, payload(fields[0]!))
  expect(names(fields)).toEqual(['fld00002', 'fld00001', 'fld00003'])
  expect(fields[1]!.compAttr.fieldDetail.code).toBe('fld00001')

  // The field leaves its form for a layout outside any form, so losesField holds and its field
  // settings are cleared. The marker went with the previous drop, so the field lands at the end.
  designer.drop([layout], column, payload(fields[1]!))
  expect([names(fields), names(column)]).toEqual([['fld00002', 'fld00003'], ['fld00001']])
  expect(column[0]!.compAttr.ruleType).toBe('customDetail')
  // Dropped into its own column, the layout would have to contain itself; the drop returns before
  // anything is removed.
  designer.drop([layout], column, { ...payload(layout), fromFormComponent: false })
  expect(names(page.pageInfor)).toEqual(['form0001', 'layout01'])

  designer.qkCopyComponent(page.pageInfor, form)
  const copy = page.pageInfor[2]!
  // The fixture uids begin with form0 or fld0, so a match would mean that the copy still shares a
  // uid with the original.
  expect(names([copy, ...copy.compAttr.childList![0]!]).filter((uid) => /^f(orm|ld)0/.test(uid))).toEqual([])
  // Five layouts fit on the clipboard. The sixth call gives a message and leaves the list as it
  // was.
  for (let n = 0; n < 6; n++) designer.copyComponent(layout)
  expect(designer.copies.appCopyLayoutComps).toHaveLength(5)
  // A second designer reads the clipboard from storage. The uid is still the original one there,
  // unlike in a quick copy.
  expect(names(makeDesigner(page).copies.appCopyLayoutComps)[0]).toBe('layout01')
})

test('a page of "me" takes canvases alone, whatever stands in them', () => {
  const page = createPage({ pageId: '1', query: { useType: 'personal' } })
  const designer = makeDesigner(page)
  for (const compName of ['layout', 'container-canvas'])
    designer.drop([], page.pageInfor, { animation: 'move', component: container(compName, compName, [[]]) })
  const [canvas] = page.pageInfor
  // With the canvas as owner the list is no longer the page's own, so the check for personal pages
  // doesn't apply.
  designer.drop([canvas!], canvas!.compAttr.childList![0]!, { animation: 'move', component: field('fld00001') })
  expect([names(page.pageInfor), names(canvas!.compAttr.childList![0]!)]).toEqual([['container-canvas'], ['fld00001']])
})

test('a free container keeps its distance from the sides it is measured from', () => {
  const drop = { clientX: 110, clientY: 220, grab: { x: 10, y: 20 } }
  const around = { left: 0, top: 100, width: 375, height: 600 }
  const own = { width: 75, height: 50 }
  expect(positionOf(drop, around, own, 'left-top')).toEqual({ x: 100, y: 100 })
  // Measured from the far sides, the component's size counts too: 375 - 100 - 75 = 200 and 600 -
  // 100 - 50 = 450.
  expect(positionOf(drop, around, own, 'right-bottom')).toEqual({ x: 200, y: 450 })
})

test('what is dragged onto an empty page becomes its first component, and one inside a container stays there', async () => {
  const page = createPage({ pageId: '1' })
  const canvas = mount(PageDesignCanvas, { props: { page } })
  const drop = (selector: string, component: PageComponent) => {
    const data: Record<string, string> = { animation: 'move', compInfo: JSON.stringify(component) }
    // It bubbles like a real drop, so one on the inner list also travels up to the outer list.
    const event = Object.assign(new Event('drop', { bubbles: true }), {
      dataTransfer: { getData: (name: string) => data[name] ?? '' },
    })
    canvas.find(selector).element.dispatchEvent(event)
    return nextTick()
  }
  expect(canvas.text()).toContain('请从左侧点击或拖拽控件')
  await drop('.design-list', container('layout', 'layout01', [[]]))
  expect(names(page.pageInfor)).toEqual(['layout01'])
  expect(canvas.emitted('select')).toHaveLength(1)
  // The second list is the layout's own. It may be drawn later than the next tick, and the
  // following drop needs it.
  await expect.poll(() => canvas.findAll('.design-list').length).toBe(2)
  await drop('.design-list .design-list', field('fld00001'))
  expect(names(page.pageInfor[0]!.compAttr.childList![0]!)).toEqual(['fld00001'])
})
