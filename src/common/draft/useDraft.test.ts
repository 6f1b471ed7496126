/*
 * Plays visits to one form by different members and checks which text each visit finds. A visit
 * mounts a component that calls useDraft, typing is a change of the reactive form, and the tick
 * awaited afterwards lets the change be kept before the next visit opens. The last test also sends
 * the forms and compares their request ids.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { forgetMember, onSessionChange } from '@/common/identity/forget'
import { tokenForms } from '@/common/identity/tokenForms'
import { setTransport } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import { root } from '@/common/root'
import { useDraft } from './useDraft'

// The visits share one form key, so a draft left behind would turn up in the next test.
afterEach(() => {
  localStorage.clear()
  vi.restoreAllMocks()
})

/** A visit of the form by a member; `basis` 0: the server's state is still to come. */
function visit(memberId: string, basis = 1) {
  root.global.currentUser = memberId ? ({ id: memberId } as typeof root.global.currentUser) : undefined
  const form = reactive({ text: '' })
  let draft: ReturnType<typeof useDraft>
  const page = mount({
    setup() {
      draft = useDraft('homework', '7', basis || undefined, form)
      return () => null
    },
  })
  return { form, page, draft: draft! }
}

test('what was typed is there again for its member alone, until it is sent or a newer answer was', async () => {
  const first = visit('1')
  first.form.text = 'three things'
  await nextTick()
  first.page.unmount()
  // The visit on basis 2 comes before the last one on basis 1, which thereby also shows that a
  // newer basis leaves the old draft stored.
  expect([visit('2').form.text, visit('1', 2).form.text, visit('1').form.text]).toEqual(['', '', 'three things'])
  visit('1').draft.clear()
  expect(visit('1').form.text).toBe('')
})

test('right after a sign-in, while nobody’s record is there, it is the member’s whom the token names', async () => {
  const signIn = (userid: string) => {
    tokenForms.write({ tokenType: 'Bearer', accessToken: `of-${userid}`, expire: 60, userid })
    return visit('')
  }
  visit('1').form.text = 'three things'
  await nextTick()
  const again = signIn('1')
  expect(again.form.text).toBe('three things')
  again.form.text = 'four things'
  await nextTick()
  // The token names member 2 by now, yet the second visit has a record of member 1, and the record
  // decides.
  expect([signIn('2').form.text, visit('1').form.text]).toEqual(['', 'four things'])
  tokenForms.clear()
})

test('what the end of a sign-in empties is there again for its member', async () => {
  const { form } = visit('1')
  form.text = 'three things'
  await nextTick()
  // As for a form that stands in a store.
  onTestFinished(onSessionChange(() => (form.text = '')))
  forgetMember()
  // If this emptying passed for typing, the next visit would find nothing.
  await nextTick()
  expect(visit('1').form.text).toBe('three things')
})

test('a form that the server fills first keeps only what was typed into it', async () => {
  async function open(text: string, typed = '') {
    const { form, draft } = visit('1', 0)
    form.text = text
    draft.open()
    await nextTick()
    const shown = form.text
    if (typed) form.text = typed
    await nextTick()
    return shown
  }
  expect(await open('as saved')).toBe('as saved')
  expect(localStorage).toHaveLength(0)
  await open('as saved', 'typed')
  // The typed text comes back over the server text it was typed on; over another one the server's
  // shows.
  expect([await open('as saved'), await open('saved elsewhere')]).toEqual(['typed', 'saved elsewhere'])
})

test('a draft that is opened again while it is on its way is the same thing, also changed and after the answer; a new one is another', async () => {
  const marks: string[] = []
  setTransport(async ({ body }) => {
    marks.push((JSON.parse(body as string) as { requestId: string }).requestId)
    return { status: 200, body: '{}' }
  })
  const send = ({ form }: ReturnType<typeof visit>) => sendOnce('api/v1/homework', { ...form }, undefined, form)
  const first = visit('1')
  first.form.text = 'three things'
  await nextTick()
  first.page.unmount()
  const again = visit('1')
  again.form.text = 'four things'
  await nextTick()
  await send(first)
  first.draft.clear()
  // Clearing the first visit's draft after its answer must not take the second visit's later words
  // with it.
  expect(visit('1').form.text).toBe('four things')
  await send(again)
  again.draft.clear()
  const next = visit('1')
  next.form.text = 'three things'
  await send(next)
  next.form.text = ''
  await nextTick()
  next.form.text = 'five things'
  await send(next)
  expect(marks[1]).toBe(marks[0])
  // Four requests, three ids: the first two share one, the same words typed anew get their own,
  // and so does what follows an emptied form.
  expect(new Set(marks).size).toBe(3)
})
