import type { PageAction } from '@/contracts/lowCode'
import { workedOut } from '../field/workedOut'
import { mrlPaaS } from '../mrlPaaS'
import { pageOf, pagesInFront } from '../openPages'
import type { LowCodePage } from '../page'
import { CompEventManager, runPageEvent } from './CompEventManager'

const RETURN: PageAction = { type: 'setSystemAction', subType: 'setReturn' }
const returns = (actions: PageAction[] = []): boolean =>
  actions.some(({ subType, actions: inner }) => subType === RETURN.subType || returns(inner))

/** A button of the workflow around the page; its form always hands its values over. */
async function executeProcessFunc(id: string, pageId?: string): Promise<void> {
  const page = livePage(
    pageId ??
      pagesInFront()
        .reverse()
        .find(({ opener }) => !opener)?.pageId,
  )
  const [first, ...others] = page.processFuncs.find((func) => String(func.id) === String(id))?.bindingInfo ?? []
  const actions = first?.actions ?? []
  const bindings = [
    { ...first, eventType: 'click', actions: returns(actions) ? actions : [...actions, RETURN] },
    ...others,
  ]
  if (await workedOut(page)) await new CompEventManager(page).execute('click', bindings, { isProcess: true })
}

async function excutePageCustomEvent({ pageId, eventType }: { pageId: string; eventType: string }): Promise<void> {
  const page = livePage(pageId)
  const binding = page.customEvents.find((event) => event.eventType === eventType)
  if (!binding) throw new Error(`page ${pageId} has no event "${eventType}"`)
  await runPageEvent(page, eventType, [binding])
}

/** Never another page's functions: a page that has gone has none. */
function livePage(pageId: string | undefined): LowCodePage {
  const page = pageOf(pageId)
  if (!page) throw new Error(`page ${pageId} isn't open`)
  return page
}

/** What scripts of pages and the workflow around a form call by name. */
export const serveWindow = (): void => void Object.assign(mrlPaaS(), { executeProcessFunc, excutePageCustomEvent })
