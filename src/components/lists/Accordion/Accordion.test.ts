/*
 * Mounts the accordion closed and checks who may open and close it: the page's `startIsActive`
 * opens it, but from then on neither that prop closes it nor, after a tap, opens it again.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import Accordion from './Accordion.vue'

test('the page opens it once, then it is the member’s', async () => {
  const returnSelect = vi.fn()
  const block = mount(Accordion, {
    props: { title: 'A', startIsActive: false, returnSelect },
    slots: { default: '<p>inside</p>' },
  })
  const isOpen = () => block.classes('on')
  expect([isOpen(), block.text()]).toEqual([false, 'Ainside'])
  await block.setProps({ startIsActive: true })
  expect(isOpen()).toBe(true)
  await block.setProps({ startIsActive: false })
  expect(isOpen()).toBe(true)
  await block.get('button').trigger('click')
  await block.setProps({ startIsActive: true })
  expect(isOpen()).toBe(false)
  // Three changes of the prop and one tap make a single call, with the title.
  expect(returnSelect.mock.calls).toEqual([['A']])
})
