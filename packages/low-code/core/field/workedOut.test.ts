/*
 * Runs `workedOut` against a page that is entered first, since whether it is still open decides
 * the answer. One test empties the page's running changes, the other leaves the page while a
 * question is pending.
 */
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { serveActions } from '@/common/dispatch'
import actions from '@/components/frame/Popup/actions'
import { enterPage } from '../openPages'
import { createPage } from '../page'
import { askToDrop } from '../unsent'
import { workedOut } from './workedOut'

test('a tap waits for what is being worked out', async () => {
  const page = createPage({ pageId: '1' })
  const leave = enterPage(page)
  page.changing.add({ uid: 'coun0001', isOvertaken: () => false })
  let isDone = false
  const done = workedOut(page).then((isWanted) => (isDone = isWanted))
  // One microtask is enough: had `workedOut` not waited, its `then` callback would have run before
  // this line goes on.
  await Promise.resolve()
  expect(isDone).toBe(false)
  page.changing.clear()
  await nextTick()
  // What has only just begun isn't without an answer.
  page.changing.add({ uid: 'sum00001', isOvertaken: () => false })
  await done
  expect(isDone).toBe(true)
  leave()
})

test('what a page asks behind the question whether to leave it goes with the page', async () => {
  serveActions(actions)
  const page = createPage({ pageId: '1' })
  const leave = enterPage(page)
  page.unanswered.add(() => false)
  const dropped = askToDrop()
  const isWanted = workedOut(page)
  const yes = () => document.querySelector<HTMLElement>('[role=dialog] .danger')!
  await vi.waitFor(() => expect(yes()).toBeTruthy(), 10_000)
  yes().click()
  expect(await dropped).toBe(true)
  // Nobody answers the second question; leaving ends it through `whenLeft`, and that counts as a
  // no.
  leave()
  expect(await isWanted).toBe(false)
})
