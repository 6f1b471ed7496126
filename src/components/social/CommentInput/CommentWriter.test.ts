/*
 * Checks that typed words outlive the writer they were typed in, both while a comment is on its
 * way and after its answer got lost. Words are kept under the `about` name and not in the
 * component, so a second mount with the same name finds them.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { formMark } from '@/common/request/sendOnce.api'
import CommentWriter from './CommentWriter.vue'
import { keepWords } from './typedWords'

// The second column is what remains once "well" has arrived: "well done" loses the part that was
// sent, while "another" doesn't begin with it and stays whole.
test.each([
  ['', ''],
  ['another', 'another'],
  ['well done', 'done'],
])('who comes back before a comment has arrived finds it sent, and keeps what they write: "%s"', async (next, left) => {
  // Hands the promise's `resolve` to the test, so that the answer can come after the second mount.
  let arrive = () => undefined as void
  const send = vi.fn((_text: string) => new Promise<void>((resolve) => (arrive = resolve)))
  const props = { about: 'a post', placeText: '', mistake: () => undefined, send }
  keepWords('a post', 'well')
  const first = mount(CommentWriter, { props })
  void first.get('.send').trigger('click')
  first.unmount()
  const again = mount(CommentWriter, { props })
  const box = again.get('.emoji-box')
  expect(box.element.innerHTML).toBe('well')
  if (next) {
    box.element.innerHTML = next
    await box.trigger('input')
  }
  arrive()
  await flushPromises()
  expect(box.element.innerHTML).toBe(left)
  if (left) void again.get('.send').trigger('click')
  // With nothing left there is no second click, and the last call is still the first one, with
  // "well".
  expect(send.mock.lastCall![0]).toBe(left || 'well')
})

test('a comment whose answer got lost is still the same one on the page opened again; the next is another', async () => {
  const marks: string[] = []
  const send = async (_text: string, from: object) => {
    marks.push(formMark(from))
    // Only the first attempt fails, as a request without an answer.
    if (marks.length === 1) throw { status: 0 }
  }
  const open = () =>
    mount(CommentWriter, { props: { about: 'a course', placeText: '', mistake: () => undefined, send } })
  async function post(bar: ReturnType<typeof open>, text: string) {
    const box = bar.get('.emoji-box')
    box.element.innerHTML = text
    await box.trigger('input')
    await bar.get('.send').trigger('click')
    await flushPromises()
  }
  const first = open()
  await post(first, 'well')
  first.unmount()
  const again = open()
  await post(again, 'well done')
  await post(again, 'thanks')
  // The changed text keeps the first mark because its sending was never confirmed. Once it has
  // gone through, "thanks" gets a new one.
  expect(marks.map((mark) => mark === marks[0])).toEqual([true, true, false])
})
