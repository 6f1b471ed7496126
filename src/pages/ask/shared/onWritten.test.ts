/*
 * Drives `onWritten` through a list inside KeepAlive, where hiding and showing the list plays the
 * part of leaving a page and coming back. The mock is not reset between steps, so the expected
 * counts add up.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h, KeepAlive } from 'vue'
import { bus } from '@/common/bus'
import { onWritten } from './onWritten'

test('a list loads again when its member comes back from writing, and at once when they went back while it was sent', async () => {
  const load = vi.fn()
  const list = { setup: () => (onWritten('postWritten', load), () => null) }
  const app = mount((props: { isOpen: boolean }) => h(KeepAlive, () => (props.isOpen ? h(list) : null)), {
    props: { isOpen: true },
  })
  await app.setProps({ isOpen: false })
  await app.setProps({ isOpen: true })
  expect(load).not.toHaveBeenCalled()
  bus.emit('postWritten')
  expect(load).toHaveBeenCalledTimes(1)
  await app.setProps({ isOpen: false })
  // Sent while the list is hidden, this must wait for the return.
  bus.emit('postWritten')
  expect(load).toHaveBeenCalledTimes(1)
  await app.setProps({ isOpen: true })
  expect(load).toHaveBeenCalledTimes(2)
})
