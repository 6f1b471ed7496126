/*
 * Checks that typing alone searches nothing, and that submitting, the filter button and the level
 * menu each emit an event of their own.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import SearchFilter from './SearchFilter.vue'

test('it searches when it is told to; filter and levels speak for themselves', async () => {
  const bar = mount(SearchFilter, { props: { showLevelSelect: true } })
  await bar.get('input').setValue('王')
  expect(bar.emitted('search-button-click')).toBeUndefined()
  await bar.get('form').trigger('submit')
  await bar.get('.filter').trigger('click')
  const menu = bar.get('.drop-menu')
  expect(menu.get('.chosen').text()).toBe('一级')
  await menu.get('.chosen').trigger('click')
  expect(menu.classes('active')).toBe(true)
  // Index 2 is the third level, which is reported as the number 3 and closes the menu.
  await menu.findAll('li button')[2]!.trigger('click')
  expect([menu.get('.chosen').text(), menu.classes('active')]).toEqual(['三级', false])
  // Matches loosely, so other recorded events don't matter.
  expect(bar.emitted()).toMatchObject({
    'search-button-click': [['王']],
    'filter-button-click': [[]],
    'level-selected': [[3]],
  })
  await bar.setProps({ showFilter: false, showLevelSelect: false })
  expect(bar.find('.filter, .drop-menu').exists()).toBe(false)
})
