/*
 * Mounts small templates with the installed directives and checks what the element says or whether
 * it shows, at first and after the data or the switches change. The counting directive runs on
 * timers, so its test moves the clock by hand.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick, type App } from 'vue'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { installDirectives } from './directives'

afterEach(() => void vi.useRealTimers())

const plugins = [{ install: (app: App) => installDirectives(app) }]
const show = (template: string, data: Record<string, unknown> = {}) =>
  mount({ template, data: () => data }, { global: { plugins }, attachTo: document.body })

test('minutes and markup show as text, also after a change', async () => {
  const page = show('<p><i v-hour-min>{{ minutes }}</i><b v-simple-text v-html="markup" /></p>', {
    minutes: '125',
    markup: '<u>a</u> &lt;b&gt;',
  })
  // 125 minutes are 2 whole hours and 5 left over; the markup loses its u element, while the
  // escaped b stays as text.
  expect(page.text()).toBe('2h5mina <b>')
  await page.setData({ minutes: '45', markup: 'c<br>d' })
  expect(page.text()).toBe('0h45mincd')
  await page.setData({ minutes: '-' })
  expect(page.find('i').text()).toBe('-')
})

test('a simplified kind of page hides the element as soon as the switches are in', async () => {
  const page = show('<i v-simplify="1">x</i>')
  const hidden = () => (page.element as HTMLElement).style.display
  expect(hidden()).toBe('')
  useSysStore().SET_MODULE_SIMPLIFICATION_SWITCH({ 1: true })
  await nextTick()
  expect(hidden()).toBe('none')
  useSysStore().SET_MODULE_SIMPLIFICATION_SWITCH({ 1: false })
  await nextTick()
  expect(hidden()).toBe('')
})

// Number, milliseconds to the first look, text then, text at the end: 60 counts from 1 in steps of
// 3, so it says 4 after 20 ms; 0 and 230000 stand at once.
test.each([
  ['40', 100, '2', '40'],
  ['60', 20, '4', '60'],
  ['0', 20, '0', '0'],
  ['230000', 20, '230000', '230000'],
])('counts up to %s', async (number, every, first, last) => {
  await import('./motion')
  vi.useFakeTimers()
  const page = show('<i v-increment-by-animate>{{ number }}</i>', { number })
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(every)
  expect(page.text()).toBe(first)
  await vi.advanceTimersByTimeAsync(5000)
  expect(page.find('span').text()).toBe(last)
  // Vue writes 7 into its own text node, which the span has displaced; the directive must still
  // read it there.
  await page.setData({ number: '7' })
  await vi.advanceTimersByTimeAsync(5000)
  expect(page.text()).toBe('7')
  expect(vi.getTimerCount()).toBe(0)
})
