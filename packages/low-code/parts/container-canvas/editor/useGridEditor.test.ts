/*
 * Checks the grid editor against the page that it writes to. Each test builds a canvas component,
 * hands it to `useGridEditor`, and reads the result from `compAttr`, since each change has to
 * stand there at once. Layouts go in as JSON text, as they may be stored, and come out through
 * `layoutOf`.
 */
import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import type { CanvasSettings } from '../canvas.types'
import { layoutOf } from '../cells'
import { useGridEditor } from './useGridEditor'

vi.mock('../../../../engine/components/FormView/dictionaryTexts', () => ({
  // The key is built from the text, so tests can foretell it. It begins with "mrl.", which the
  // editor takes as a sign that a text is already translated.
  writeEntry: (_key: string, [{ content }]: [{ content: string }]) => Promise.resolve(`mrl.dynamic.${content}`),
}))

/**
 * It has to be reactive: the editor computes its items from `pageObj`, and would go on showing the
 * old ones after a change to a plain object.
 */
const canvas = (layout?: string, mode?: string) =>
  reactive<PageComponent<CanvasSettings>>({
    compName: 'container-canvas',
    compAttr: { uid: 'c', ...(layout && { pageObj: { layout, mode } }) },
  }) as PageComponent<CanvasSettings>
const stored = ({ compAttr }: PageComponent<CanvasSettings>) => layoutOf(compAttr.pageObj)

test('the page holds at once what the grid shows: blocks added, set up and removed, and as many rows as they need', () => {
  const component = canvas()
  const grid = useGridEditor(component, 'pc')
  const news = { name: 'AppNews', density: '6x8', extraParam: { name: '新闻' } }
  // The density gives 8 columns, and 17 + 8 is more than 24.
  expect(grid.addGridItem(news, { x: 17, y: 0 })).toBe(false)
  expect(grid.addGridItem(news, { x: 0, y: 0 })).toBe(true)
  expect(grid.addGridItem(news, { x: 0, y: 30 })).toBe(true)
  expect(stored(component).renderList.flatMap(Object.keys)).toEqual(['0x5-0x7', '30x35-0x7'])
  // The lower block ends at row 36, and 3 spare rows follow.
  expect(stored(component).rowcol).toBe('39x24')

  const [first, second] = grid.items.value
  expect(first!.i).not.toBe(second!.i)
  grid.handleConfigData({ newID: second!.i, name: '快讯' })
  expect(stored(component).renderList.map((entry) => Object.values(entry)[0]!.extraParam.name)).toEqual([
    '新闻',
    '快讯',
  ])
  expect(() => grid.handleConfigData({ name: '谁的' })).toThrow('没有提供组件的newID')
  grid.handleConfigData({ newID: first!.i, name: '新闻', newRow: 9 })
  // `newRow` 9 stretches the first block from 6 rows to 9; the second stands far enough below to
  // stay.
  expect(stored(component).renderList.flatMap(Object.keys)).toEqual(['0x8-0x7', '30x35-0x7'])
  grid.deleteLayout(second!.i)
  // The block that is left needs only 9 + 3 rows, so the minimum of 24 holds again.
  expect(stored(component).rowcol).toBe('24x24')
})

test('a layout stored as text keeps its long ids; blocks without an id of their own, or with another’s, get one', () => {
  const block = '{"name":"AppNews","newID":"n","extraParam":{"courseId":1888200795290000035}}'
  // Both blocks are called "n": the first keeps that id, and the second gets a new one.
  const component = canvas(`{"renderList":[{"0x9-0x0":${block}},{"10x19-0x0":${block}}]}`)
  const grid = useGridEditor(component, 'app')
  expect(new Set(grid.items.value.map(({ i }) => i)).size).toBe(2)
  // The number is beyond what a JavaScript number holds exactly, so it has to arrive as text to
  // keep its last digits.
  expect(grid.items.value[0]!.block.extraParam.courseId).toBe('1888200795290000035')
})

test('blocks of a page made from another one get new ids, and what was typed for them can be translated', async () => {
  const block = {
    name: 'AppNews',
    newID: 'n',
    extraParam: { i18n: { 'd-name': '快讯', 'd-tip': 'mrl.1', name: '新闻' } },
  }
  const component = canvas(JSON.stringify({ renderList: [{ '0x9-0x0': block }] }), 'add')
  const grid = useGridEditor(component, 'app')
  expect(grid.items.value[0]!.i).not.toBe('n')
  await grid.setI18nKey(grid.items.value[0]!)
  const [entry] = stored(component).renderList.flatMap(Object.values)
  // Only "d-name" is replaced: "d-tip" already holds a key, and "name" lacks the prefix "d-".
  expect(entry.extraParam.i18n).toEqual({ 'd-name': 'mrl.dynamic.快讯', 'd-tip': 'mrl.1', name: '新闻' })
})

test('a component of the page comes and goes with its place on the grid', () => {
  const component = canvas()
  const grid = useGridEditor(component, 'app')
  const part = { compName: 'input', compAttr: { uid: 'fld00001' } }
  grid.addGridItem({ name: 'input', extraParam: {} }, { x: 0, y: 0 }, part)
  // The part's own uid serves as the id on the grid, which is why `deleteLayout` finds both by it.
  expect(component.compAttr.childList).toEqual([[part]])
  grid.deleteLayout('fld00001')
  expect(component.compAttr.childList).toEqual([[]])
})

test('blocks of a phone that tell their heights at once keep their order', () => {
  const block = (newID: string) => ({ name: 'AppNews', newID, extraParam: {} })
  const list = [{ '0x499-0x0': block('a') }, { '500x599-0x0': block('b') }, { '600x699-0x0': block('c') }]
  const component = canvas(JSON.stringify({ renderList: list }))
  const grid = useGridEditor(component, 'app')
  const drawn = grid.items.value
  // `drawn` keeps the places from before the first change. After a has shrunk, b stands at 90 and
  // c at 190; had b still been taken at its old 500, it would have sorted behind c.
  for (const item of drawn) grid.place(item, { h: 90 })
  expect(grid.items.value.map(({ i, y }) => [i, y])).toEqual([
    ['a', 0],
    ['b', 90],
    ['c', 180],
  ])
})
