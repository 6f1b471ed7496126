/*
 * Tries the text on both sides of its limit: 60 characters show no arrow, 61 do.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import AskExpendTextView from './AskExpendTextView.vue'

test.each([
  [60, false],
  [61, true],
])('with %i characters an arrow: %s; a tap on the text opens it either way', async (length, hasArrow) => {
  const view = mount(AskExpendTextView, { props: { description: 'x'.repeat(length) } })
  expect(view.find('button').exists()).toBe(hasArrow)
  await view.trigger('click')
  expect(view.find('.open').exists()).toBe(true)
  // The arrow closes what the tap opened; without one the text stays open.
  if (hasArrow) await view.get('button').trigger('click')
  expect(view.find('.open').exists()).toBe(!hasArrow)
})
