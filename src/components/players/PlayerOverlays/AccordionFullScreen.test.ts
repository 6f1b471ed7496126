/*
 * Mounts the accordion inside a small page, to see both what its parent passes in and which clicks
 * get out to it.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import AccordionFullScreen from './AccordionFullScreen.vue'

test('its page opens it once; the tap on its title stays inside', async () => {
  const [returnSelect, outside] = [vi.fn(), vi.fn()]
  const page = mount({
    components: { AccordionFullScreen },
    setup: () => ({ returnSelect, outside }),
    props: ['start'],
    template:
      '<div @click="outside"><AccordionFullScreen title="A" :start-is-active="start" :return-select="returnSelect">inside</AccordionFullScreen></div>',
  })
  const isOpen = () => page.get('.accordion').classes('on')
  expect(isOpen()).toBe(false)
  // Turning true after mounting opens it.
  await page.setProps({ start: true })
  expect(isOpen()).toBe(true)
  await page.get('button').trigger('click')
  await page.setProps({ start: false })
  // The tap has closed it, and a second turn to true does not open it again.
  await page.setProps({ start: true })
  expect(isOpen()).toBe(false)
  // The one tap hands over the title, and the surrounding element hears no click.
  expect([returnSelect.mock.calls, outside.mock.calls]).toEqual([[['A']], []])
})
