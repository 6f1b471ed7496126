import { expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import actions from '@/components/frame/Popup/actions'
import type { PageAction } from '@/contracts/lowCode'
import { enterPage } from '../openPages'
import { createPage } from '../page'
import { askToDrop } from '../unsent'
import { workedOut } from './workedOut'

const jump = (...paramConfig: object[]): PageAction => ({
  type: 'setSystemAction',
  subType: 'jumpPage',
  params: { targetPage: { id: '2', paramConfig } },
})

test.each<[what: string, waits: boolean, action: PageAction]>([
  ['opens a page', false, { conditionGroup: {}, actions: [jump({ rightValue: [5, 'id'] })] }],
  ['hands a field to the page that it opens', true, jump({ rightValue: [2, 'sum00001'] })],
  ['hands a variable to it', true, jump({ rightValue: [3, 'sum'] })],
  ['sends', true, { type: 'setInterface' }],
])('a tap that %s waits for what is being worked out: %s', async (_what, waits, action) => {
  const page = createPage({ pageId: '1' })
  const leave = enterPage(page)
  page.changing.add({ uid: 'coun0001', isOvertaken: () => false })
  let isDone = false
  const done = workedOut(page, [{ eventType: 'click', actions: [action] }]).then((isWanted) => (isDone = isWanted))
  await Promise.resolve()
  expect(isDone).toBe(!waits)
  page.changing.clear()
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
  leave()
  expect(await isWanted).toBe(false)
})
