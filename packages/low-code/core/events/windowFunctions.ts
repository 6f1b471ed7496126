import { i18nSdk, mergeLocaleMessage } from '@/common/i18n/dictionaries'
import type { PageAction } from '@/contracts/lowCode'
import { workedOut } from '../field/workedOut'
import { mrlPaaS } from '../mrlPaaS'
import { pageOf, pagesInFront } from '../openPages'
import type { LowCodePage } from '../page'
import { serveDesignerShortcut } from '../design/designerShortcut'
import type { DialogOptions, RenderedDialog } from '../design/renderVueComponent'
import { CompEventManager, runPageEvent } from './CompEventManager'

declare global {
  interface Window {
    renderVueComponent?: typeof renderVueComponent
  }
}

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

/** Time in which a second tap opens nothing more. */
const SOON = 800
let last: { at: number; dialog: Promise<RenderedDialog> } | undefined

/** The dialogs for translations, as hosts of pages open them. */
function renderVueComponent(
  view: string,
  options: DialogOptions = {},
  { throttleOpen = false } = {},
): Promise<RenderedDialog> {
  if (throttleOpen && last && Date.now() - last.at < SOON) return last.dialog
  const dialog = import('../design/renderVueComponent').then(({ makeDialog }) => makeDialog(view, options))
  last = { at: Date.now(), dialog }
  return dialog
}

/** What scripts of pages, their hosts and the workflow around a form call by name. */
export function serveWindow(): void {
  Object.assign(mrlPaaS(), { executeProcessFunc, excutePageCustomEvent })
  const $getTagDict = (tag: string) => i18nSdk.getTagDict(tag)
  const i18nSdkIns = Object.assign(i18nSdk, { $getTagDict, mergeLocaleMessage })
  Object.assign(window, { renderVueComponent, i18nSdkIns })
  serveDesignerShortcut()
}
