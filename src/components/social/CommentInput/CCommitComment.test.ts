/*
 * Mounts the comment bar with the posting action and the reports replaced by mocks, then checks
 * what gets out of it and what stays in the field. `write` does what each test begins with: it
 * mounts the bar, gives it the focus and fills in the text.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { textsFor } from '@/common/i18n/i18n'
import CCommitComment from './CCommitComment.vue'
import { useCommentStore } from './comment.store'

beforeAll(() => textsFor(''))
/**
 * `vi.mock` is lifted above the imports, and its factory needs `point`; without `vi.hoisted` the
 * mock would not exist yet.
 */
const { point } = vi.hoisted(() => ({ point: vi.fn() }))
vi.mock('@/common/reports/reports', () => ({ basePointNetRequest: point }))

const post = vi.fn(async () => {})
beforeEach(() => {
  // The reset also drops a rejection that an earlier test queued and did not use.
  post.mockReset().mockResolvedValue()
  point.mockReset()
  serveActions({ judgeComment: async () => ({ judgeComment: post }) })
})
// Bars are attached to the body and toasts are looked up in the document, so one left behind would
// be found by the next test.
afterEach(() => void (document.body.innerHTML = ''))

async function write(text: string, props: Record<string, unknown> = {}) {
  const bar = mount(CCommitComment, {
    props: { businessId: '7', businessType: 4, title: 'Lean', ...props },
    attachTo: document.body,
  })
  const input = bar.get('input')
  await input.trigger('focus')
  await input.setValue(text)
  // `said` is a function because the toast appears only after the key that the test presses later.
  return { bar, input, said: () => document.querySelector('.ui-toast')?.textContent }
}

// The last column is what the field holds afterwards; undefined means the text as written. The
// long text has 4503 characters, and 3002 even without its spaces, so it is over 3000 either way.
test.each([
  ['   ', {}, '请输入评论内容', ''],
  ['a b'.repeat(1501), {}, '评论不能超过3000字', undefined],
  ['well 😀', {}, '暂不支持输入表情符号', undefined],
  ['well ✓', { forbiddenObj: { estoppelBool: true } }, '您已被禁言', undefined],
])('a text that may not be sent says why: %#', async (text, props, complaint, left) => {
  const { input, said } = await write(text, props)
  await input.trigger('keyup', { key: 'Enter' })
  expect([said(), input.element.value, post.mock.calls.length, point.mock.calls.length]).toEqual([
    complaint,
    left ?? text,
    0,
    0,
  ])
})

test('Enter posts once, reports it for a class, and empties the field', async () => {
  const { bar, input } = await write('well ✓')
  // Enter is not awaited, so the click comes while the first post is still out; it must not lead
  // to a second one.
  void input.trigger('keyup', { key: 'Enter' })
  await bar.get('button').trigger('click')
  await flushPromises()
  expect(post.mock.calls).toEqual([
    [{ businessId: '7', businessType: 4, title: 'Lean', commentText: 'well ✓', from: {} }],
  ])
  expect(point).toHaveBeenCalledTimes(1)
  expect([input.element.value, bar.find('button').exists()]).toEqual(['', false])
  await input.setValue('and another')
  expect(bar.find('button').exists()).toBe(true)
})

test('the Enter that chooses Chinese characters posts nothing', async () => {
  const { input } = await write('好')
  // Only the keydown tells that characters are being composed. The keyup after it looks like a
  // plain Enter, so the bar has to remember.
  await input.trigger('keydown', { key: 'Enter', isComposing: true })
  await input.trigger('keyup', { key: 'Enter' })
  expect(post).not.toHaveBeenCalled()
})

test('a comment that was refused stays, with the control to send it again', async () => {
  post.mockRejectedValueOnce({ status: 500 })
  const { bar, input } = await write('well', { businessType: 2 })
  await input.trigger('keyup', { key: 'Enter' })
  await flushPromises()
  expect([input.element.value, bar.find('button').exists(), point.mock.calls.length]).toEqual(['well', true, 0])
})

test('the page learns while the field has the focus', async () => {
  vi.useFakeTimers()
  const { bar, input } = await write('')
  expect(useCommentStore().isInputing).toBe(true)
  await input.trigger('blur')
  // Right after the blur the button has gone, but the flag stands until the 100 ms of
  // `useInputFlag` are over.
  expect([useCommentStore().isInputing, bar.find('button').exists()]).toEqual([true, false])
  vi.advanceTimersByTime(100)
  expect(useCommentStore().isInputing).toBe(false)
  expect(bar.emitted('changeDisplay')).toEqual([['absolute'], ['fixed']])
  vi.useRealTimers()
})
