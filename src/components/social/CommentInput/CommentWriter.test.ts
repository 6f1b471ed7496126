import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import CommentWriter from './CommentWriter.vue'
import { keepWords } from './typedWords'

test.each([
  ['', ''],
  ['another', 'another'],
])('who comes back before a comment has arrived finds it sent, and keeps what they write: "%s"', async (next, left) => {
  let arrive = () => undefined as void
  const send = () => new Promise<void>((resolve) => (arrive = resolve))
  const props = { about: 'a post', placeText: '', mistake: () => undefined, send }
  keepWords('a post', 'well')
  const first = mount(CommentWriter, { props })
  void first.get('.send').trigger('click')
  first.unmount()
  const box = mount(CommentWriter, { props }).get('.emoji-box')
  expect(box.element.innerHTML).toBe('well')
  if (next) {
    box.element.innerHTML = next
    await box.trigger('input')
  }
  arrive()
  await flushPromises()
  expect(box.element.innerHTML).toBe(left)
})
