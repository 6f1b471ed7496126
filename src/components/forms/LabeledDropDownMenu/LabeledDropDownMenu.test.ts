import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import LabeledDropDownMenu from './LabeledDropDownMenu.vue'

test('a tapped entry is told and closes the list; what is not among the entries marks none', async () => {
  const menu = mount(LabeledDropDownMenu, {
    props: { selected: 'c', dropMenuDatas: ['a', 'b'] },
    attachTo: document.body,
  })
  await menu.get('.line').trigger('click')
  expect([menu.get('ul').isVisible(), menu.findAll('.chosen').length]).toEqual([true, 0])
  await menu.findAll('.entry')[1]!.trigger('click')
  expect([menu.get('ul').isVisible(), menu.emitted('getSelected')]).toEqual([false, [[{ key: 'b', index: 1 }]]])
})
