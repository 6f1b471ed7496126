/*
 * Mounts the home switcher and the to-do entry as a member meets them and checks what they report
 * or show. The switcher goes by the home store, so both homes and the open one are put there
 * before it is mounted.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { useHomeStore } from '@/common/stores/home/home.store'
import NavPop from './NavPop.vue'
import TodoEntry from './TodoEntry.vue'

test('a tap chooses a home, the button changes to it; at first that is the open one', async () => {
  const [company, school] = [
    { id: '1', name: 'Company', type: 0 },
    { id: '2', name: 'School', type: 1 },
  ]
  const home = useHomeStore()
  home.HOME_SET_TOP_NAVS({ homeConfig: [company], businessConfig: [school] })
  home.HOME_SET_SELECT_CONFIG(company)
  // It has to be in the document, since the rows and the button are looked up there and not
  // through the wrapper.
  const popup = mount(NavPop, { attachTo: document.body })
  const change = () => document.querySelector<HTMLElement>('footer button')!.click()
  change()
  document.querySelectorAll<HTMLElement>('.ui-row')[1]!.click()
  expect(popup.emitted('changeOrganization')).toEqual([[company]])
  change()
  expect(popup.emitted('changeOrganization')![1]).toEqual([school])
  popup.unmount()
})

// The number is cut only above 99, and zero leaves the entry without text.
test.each([
  [0, ''],
  [9, '9'],
  [99, '99'],
  [100, '99+'],
])('%s open to-dos show "%s"', (msgCount, text) => {
  expect(mount(TodoEntry, { props: { msgCount } }).text()).toBe(text)
})
