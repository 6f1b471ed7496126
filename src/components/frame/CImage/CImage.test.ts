/*
 * Mounts the image and reads the `src` that it ends up with, as addresses fail, change or are
 * refused. The first test walks one mounted image through a chain of states, so its steps depend
 * on their order.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import CImage from './CImage.vue'

test('a lost picture gives way to the default of its kind until there is another', async () => {
  const image = mount(CImage, { props: { src: 'default/M00/a.jpg', type: 'course' } })
  const address = () => image.attributes('src')
  expect(address()).toMatch(/default\/M00\/a\.jpg$/)
  await image.trigger('error')
  expect(address()).toMatch(/default_course\.jpg$/)
  await image.setProps({ src: 'default/M00/b.jpg' })
  expect(address()).toMatch(/b\.jpg$/)
  const before = image.element
  await image.setProps({ src: 'default/M00/c.jpg' })
  // An error of the picture before, told late, must not throw out the new one.
  before.dispatchEvent(new Event('error'))
  await nextTick()
  expect(address()).toMatch(/c\.jpg$/)
  // The failure of c is forgotten once the type changes: c is tried again instead of the default.
  await image.trigger('error')
  await image.setProps({ type: 'user' })
  expect(address()).toMatch(/c\.jpg$/)
})

test('a ready address is taken as it is; an empty one, or one that asks a service, is the default', async () => {
  window._domain_ = 'https://learn.example.com/app/share'
  const image = mount(CImage, { props: { src: 'data:image/gif;base64,AA', local: true, lazyLoad: false } })
  expect(image.attributes()).toMatchObject({ src: 'data:image/gif;base64,AA', loading: 'eager' })
  for (const src of ['', 'https://learn.example.com/api/v1/human/task/study-reminder']) {
    await image.setProps({ src, type: 'user' })
    expect(image.attributes('src')).toMatch(/default_user\.png$/)
  }
})

test('a tap is heard once', async () => {
  const taps: unknown[][] = []
  const image = mount(CImage, { props: { onClick: (...args: unknown[]) => taps.push(args) } })
  await image.trigger('click')
  // One call without arguments. A native click that also fell through to the listener would add a
  // second, holding the event.
  expect(taps).toEqual([[]])
})
