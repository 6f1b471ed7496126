/*
 * Runs the step that stands under an action's `subType`, with the arguments as they came; without
 * an entry nothing happens. What a step leaves on `run` or the manager is there for the actions
 * after it.
 */
import type { PageAction } from '@/contracts/lowCode'
import { isOpen } from '../openPages'
import type { ActionHandler } from './action.types'
import { closePage, setReturn } from './closePage'
import { jumpLink, jumpPage, openInPlace } from './jumps'
import { confirm } from './messages'
import { validate } from './validate'

/** Its other actions have to draw first what they have changed. */
const BEFORE_CLOSING = 60

const steps: Record<string, ActionHandler> = {
  jumpPage,
  insertPage: jumpPage,
  jumpLink,
  confirm,
  setReturn: (manager, _action, payload) => setReturn(manager, payload),
  refresh: (manager) => void (manager.isLeft() || location.reload()),
  closePage: async (manager) => {
    await new Promise((done) => setTimeout(done, BEFORE_CLOSING))
    if (!isOpen(manager.page)) return
    // Taken before closing: a window that an earlier action opened over this page is opened again
    // in its place.
    const { modal } = manager.page
    await closePage(manager.page)
    // `jumpPage` reads this: later pages then open in place, even those meant as a modal.
    manager.backAt = location.href
    if (modal?.isWindow) await openInPlace(manager, modal.pageId, modal.query)
  },
  // `judged` holds the promise, so it is set before the fields have answered.
  validate: (manager, { params }: PageAction, _payload, run) =>
    (run.judged = validate(manager, (params as { validComps?: string[] } | undefined)?.validComps)),
}

/** What an action does to the page as a whole. */
export const setSystemAction: ActionHandler = (manager, action, payload, run) =>
  steps[action.subType ?? '']?.(manager, action, payload, run)
