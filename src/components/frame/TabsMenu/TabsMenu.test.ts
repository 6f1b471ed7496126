/*
 * Mounts the tab bar and checks which tab is active and what `bindActive` tells, whether the
 * choice comes from a tap, a changed property or a write to the instance, and when the moving line
 * is drawn.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import TabsMenu from './TabsMenu.vue'

const tabs = [
  { name: 'A', num: 1 },
  { name: 'B', num: 3 },
  { name: 'C', num: 5 },
]

// Each row begins on B: 1 is its position, '3' and 3 are its `num`, as text or as number. The tap
// on C then tells position 2, `num` 5 or the entry itself.
test.each([
  ['position', {}, 1, 2],
  ['number', { searchBool: true }, '3', 5],
  ['whole tab', { recommend: true }, 3, tabs[2]],
])('tabs by %s', async (_, mode, initailIndex, told) => {
  const bar = mount(TabsMenu, { props: { tabdata: tabs, initailIndex, ...mode } })
  const active = () => bar.findAll('.active').map((tab) => tab.text())
  expect(active()).toEqual(['B'])
  await bar.findAll('button')[2]!.trigger('click')
  expect(active()).toEqual(['C'])
  expect(bar.emitted('bindActive')).toEqual([[told]])
  // A tap on the tab that is active already is told again.
  await bar.findAll('button')[2]!.trigger('click')
  expect(bar.emitted('bindActive')).toHaveLength(2)
})

test('the page may choose, by property or directly', async () => {
  const bar = mount(TabsMenu, { props: { tabdata: ['A', 'B', 'C'] } })
  await bar.setProps({ initailIndex: 2 })
  expect(bar.get('.active').text()).toBe('C')
  Object.assign(bar.vm, { isActive: 1 })
  // `setProps` waits for the drawing by itself; a direct write doesn't.
  await bar.vm.$nextTick()
  expect(bar.get('.active').text()).toBe('B')
})

test('the line slides only when it is asked to, from the first tap on', async () => {
  const bar = mount(TabsMenu, { props: { tabdata: ['A', 'B'], animated: true } })
  const line = () => bar.get('.line').attributes('style')
  expect(line()).toContain('opacity: 0')
  await bar.findAll('button')[1]!.trigger('click')
  expect(line()).toContain('opacity: 1')
  expect(bar.findAll('.item-after-color')).toHaveLength(2)
  await bar.setProps({ animated: false })
  expect(bar.find('.line').exists()).toBe(false)
})
