/*
 * Checks the watermarks of documents, lists, the knowledge area and spreadsheets in a test DOM.
 * configure puts the company's settings into localStorage, where the components find them, while
 * the spreadsheet script gets its own through window. The test DOM does no layout, so size has to
 * supply each measure that the code reads. Timers are fake, and tests move them on before they
 * look at what is drawn late.
 */
import { readFileSync } from 'node:fs'
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { drawWatermarkTiles } from './drawWatermarkTiles'
import KnowledgeWatermark from './KnowledgeWatermark.vue'
import { mountWatermark } from './mountWatermark'

const configure = (config: unknown) => localStorage.setItem('COURSE_WATERMAKING', JSON.stringify(config))
/**
 * Defined on the element itself, as these measures are read-only; configurable lets a later call
 * set them again.
 */
const size = (selector: string, values: Record<string, number>) =>
  Object.entries(values).forEach(([name, value]) =>
    Object.defineProperty(document.querySelector(selector), name, { value, configurable: true }),
  )

beforeEach(() => {
  vi.useFakeTimers()
  document.body.innerHTML = '<div class="host"><div class="doc"></div></div>'
  size('.doc', { offsetHeight: 700 })
})
afterEach(() => void vi.useRealTimers())

const fileBookImag = { open: 'true', type: '2', text: '<b>Lin</b>', opacityText: '70', opacityImg: 10 }
const options = { el: '.host', warp: '.doc' }

test('a document gets one overlay, and the page scrolls again when it goes', async () => {
  configure({ fileBookImag })
  document.body.style.overflow = 'scroll'
  const overlay = mountWatermark(options)
  // A second call for the same host finds the overlay standing and hands back the one already
  // made.
  expect(mountWatermark(options)).toBe(overlay)
  await vi.advanceTimersByTimeAsync(1000)
  const lines = [...document.querySelectorAll<HTMLElement>('.watemark-wp p')]
  expect(lines).toHaveLength(10)
  // The setting says how transparent the mark is: 70 percent gives an opacity of 0.3. Markup in
  // the text must show as letters.
  expect([lines[0]!.style.opacity, lines[0]!.textContent]).toEqual(['0.3', '<b>Lin</b>'.repeat(5)])
  // The height comes from the element named by warp, not from the host.
  expect(document.querySelector<HTMLElement>('.watemark-wp')!.style.height).toBe('700px')
  expect(document.body.style.overflow).toBe('hidden')
  overlay!.unmount()
  // The page gets back the overflow it had before, not an empty one.
  expect([document.querySelector('.watemark-wp'), document.body.style.overflow]).toEqual([null, 'scroll'])
})

// The switch may be stored as a boolean or as text, so 'false' must count as off although it is a
// truthy string.
test.each([[false], ['false'], [undefined]])('a watermark whose switch is %s stays away', (open) => {
  configure({ fileBookImag: { ...fileBookImag, open } })
  expect(mountWatermark(options)).toBeUndefined()
})

const tiles = () => [...document.querySelectorAll<HTMLElement>('.watermark-item')]
const places = () => tiles().map(({ style }) => [style.left, style.top].map(parseFloat))
/**
 * Both tiles of a row share one top, so the set holds one entry per row.
 */
const rows = () => [...new Set(places().map(([, top]) => top))]

test('tiles cover the whole container, in two columns', () => {
  document.body.innerHTML = '<div id="rows"></div><div id="water">old</div>'
  size('#rows', { scrollHeight: 800, offsetTop: 50 })
  const container = document.getElementById('rows')
  drawWatermarkTiles(container, { id: 'water', text1: '<i>a</i>' })
  // The second column starts one width and one gap further: 20 + 187 + 20 = 227.
  expect(places().slice(0, 2)).toEqual([
    [20, 50],
    [227, 50],
  ])
  expect(rows()).toEqual([50, 296, 542])
  // Three rows of two tiles; the old content is gone.
  expect(document.getElementById('water')!.textContent).toBe('<i>a</i>'.repeat(6))
  drawWatermarkTiles(container, { id: 'water', img: 'https://a.example/a b.png' })
  // A picture starts 120 higher, at 50 - 120 = -70, which leaves room for a fourth row: 668 + 116
  // = 784 is still under 850.
  expect(rows()).toEqual([-70, 176, 422, 668])
})

// The text loses only its first three dots, and a picture without an opacity setting is drawn in
// full.
test.each([
  [{ open: true, type: '2', text: 'Lin... and ...', opacityText: 70 }, 'Lin and ...', '0.3'],
  [{ open: true, type: 1, file: 'https://a.example/a.png' }, '', '1'],
  [{ open: false, type: '2', text: 'Lin' }, undefined, undefined],
])('the knowledge area shows %o', async (knowledgeShare, text, opacity) => {
  configure({ influence: ['knowledgeShare'], knowledgeShare })
  document.body.innerHTML = '<div id="rows"></div>'
  size('#rows', { scrollHeight: 200 })
  const mark = mount(KnowledgeWatermark, {
    props: { waterId: 'aWater', wrapper: 'rows' },
    attrs: { id: 'aWater' },
    attachTo: document.body,
  })
  await nextTick()
  expect([tiles()[0]?.textContent, tiles()[0]?.style.opacity]).toEqual([text, opacity])
  mark.unmount()
})

/**
 * A plain browser script without exports, so it is read as text and run as a function body.
 */
const script = readFileSync('public/static/watermark/js/insert-watermark.js', 'utf8')
function openSheet(config: object): () => HTMLElement | null {
  document.body.innerHTML =
    '<div class="tab-nav"></div><div class="cur" id="one"><table></table></div><div id="two"><table></table></div>'
  size('#one table', { offsetWidth: 300, offsetHeight: 200 })
  size('#two table', { offsetWidth: 900, offsetHeight: 800 })
  // Has to be in place before the script runs.
  Object.assign(window, { scriptConfig: { show: true, type: '2', text: '<b>Lin</b>', opacityText: 30, ...config } })
  new Function(script)()
  // Looks anew at each call, since the layer may have moved to another sheet.
  return () => document.querySelector<HTMLElement>('[class^=watermark-for-excel-]')
}

test('a spreadsheet keeps its watermark when the member changes the sheet', async () => {
  const layer = openSheet({})
  expect([
    layer()!.style.opacity,
    layer()!.style.width,
    layer()!.children.length,
    layer()!.firstChild!.textContent,
  ]).toEqual(['0.7', '300px', 300, '<b>Lin</b>'])
  const [one, two] = [document.getElementById('one')!, document.getElementById('two')!]
  // The click comes before the sheets swap the class cur, so the script must wait until the timers
  // have run to find the new sheet.
  document.querySelector<HTMLElement>('.tab-nav')!.click()
  one.className = ''
  two.className = 'cur'
  await vi.runAllTimersAsync()
  expect([one.querySelector('p'), layer()!.parentElement, layer()!.style.height]).toEqual([null, two, '800px'])
})

// Stricter than the document's switch: show must be the boolean true and type the string '2'.
test.each([{ show: false }, { show: 'true' }, { type: 2 }])('a spreadsheet with %o has none', (config) => {
  expect(openSheet(config)()).toBeNull()
})
