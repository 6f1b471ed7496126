import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import CPdfScroll from './CPdfScroll.vue'

const document = vi.hoisted(() => ({ numPages: 2, getPage: vi.fn(), destroy: vi.fn() }))
vi.mock('./openPdf', async (original) => ({ ...await original<object>(), openPdf: async () => document }))

test('a page that can’t be read offers another try; one that is still being read when the member leaves says nothing', async () => {
  document.getPage.mockRejectedValue(new Error('damaged'))
  const viewer = mount(CPdfScroll, { props: { pdfurl: 'a.pdf' } })
  await flushPromises()
  expect(viewer.findComponent({ name: 'StatusComponentApp' }).props('status')).toBe('loadError')
  viewer.unmount()

  const warned = vi.spyOn(console, 'warn')
  let end = (_: Error) => undefined as void
  document.getPage.mockReturnValue(new Promise((_, reject) => { end = reject }))
  const left = mount(CPdfScroll, { props: { pdfurl: 'a.pdf' } })
  await flushPromises()
  left.unmount()
  end(new Error('Transport destroyed'))
  await flushPromises()
  expect(warned).not.toHaveBeenCalled()
})
