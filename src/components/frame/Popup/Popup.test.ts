/*
 * Puts a popup on a kept-alive page that is already hidden, and checks that it neither shows a
 * dialog nor covers the page for Back until that page returns.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { defineComponent, h, KeepAlive, nextTick, ref } from 'vue'
import { isCovered } from '@/common/navigation/backToClose'
import Popup from './Popup.vue'

test('what opens late on a page that is kept behind another one waits for the way back', async () => {
  const isOpen = ref(false)
  const first = defineComponent({ name: 'First', render: () => (isOpen.value ? h(Popup, { visible: true }) : null) })
  const second = defineComponent({ name: 'Second', render: () => null })
  const page = ref('first')
  mount(() => h(KeepAlive, () => h(page.value === 'first' ? first : second)))
  const shown = async () => {
    await nextTick()
    return [document.querySelectorAll('[role=dialog]').length, isCovered()]
  }
  // KeepAlive keeps the first page's instance, so the flag below reaches it although it is out of
  // sight.
  page.value = 'second'
  await nextTick()
  isOpen.value = true
  expect(await shown()).toEqual([0, false])
  page.value = 'first'
  await nextTick()
  expect(await shown()).toEqual([1, true])
})
