import { openPage } from '@/common/navigation/navigation'
import { isWebAddress } from '@/common/navigation/webAddress'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { ActionPayload, Assignment, I18nText, PageAction, ParamConfigItem, ValuePath } from '@/contracts/lowCode'
import { isTestView, queryValue } from '../menuId'
import { mrlPaaS } from '../mrlPaaS'
import { getI18nText } from '../texts'
import { buildParamValues } from '../values/params'
import { KIND, type ValueContext } from '../values/paths'
import type { ActionHandler, EventRun } from './action.types'

/** Another page that an action opens. */
export interface JumpTarget {
  id: string
  type?: number
  paramConfig?: ParamConfigItem[]
  /** Where the values go that it returns. */
  returnConfig?: Assignment[] & { customActions?: ((returnData: unknown) => void)[] }
  /** When it has closed itself, and when the member has closed it. */
  returnActions?: PageAction[]
  userReturnActions?: PageAction[]
}
/** How it stands over the page. */
export interface JumpPopConfig {
  /** 1 none, 2 fixed, 3 the value at the path in `title`. */
  titleWay?: number
  title?: string | ValuePath
  titleI18n?: I18nText
  style?: 'right' | 'left' | 'bottom' | 'center' | 'all' | (string & {})
  size?: string
  [setting: string]: unknown
}
let openings = 0

const WAY = { modal: 1, window: 2, here: 3, inside: 4 } as const

const asQuery = (values: Record<string, unknown>): Record<string, string> =>
  Object.fromEntries(
    Object.entries(values)
      .filter(([, value]) => value !== undefined && value !== null && value !== '')
      .map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : String(value)]),
  )

const FOR_ALL = ['menuId', 'useType', 'screen', 'permitEnable']
/** What addresses say of all pages behind them: the menu, how services are asked, and that a test view changes nothing. */
const addressedQuery = (address: string) =>
  asQuery(Object.fromEntries(FOR_ALL.map((name) => [name, queryValue(name, address)])))

function titleOf(
  manager: EventRun,
  { titleWay, title, titleI18n }: JumpPopConfig,
  payload: ActionPayload | undefined,
): string {
  if (manager.page.dialect.fixedTitles.includes(titleWay)) return getI18nText(titleI18n, String(title ?? ''))
  if (titleWay !== 3 || !Array.isArray(title)) return ''
  return manager.text(`<input data-params="${title.join(',')}">`, payload)
}

/** Puts what the opened page returns to where the event wants it. */
function takeReturned(manager: EventRun, { returnConfig }: JumpTarget): (returnData: unknown) => void {
  const layoutInfo = { ...manager.extraData.layoutInfo }
  return (returnData) => {
    for (const act of returnConfig?.customActions ?? []) act(returnData)
    manager.layoutInfo = layoutInfo
    manager.assign(returnConfig, returnData)
    // The member has chosen it there, as if they had typed it here.
    for (const { code } of (returnConfig ?? []).flatMap((entry) => entry.paramMaps ?? [entry]))
      if (Array.isArray(code) && code[0] === KIND.component && code[2] !== 'formChildComponent')
        manager.page.typed.add(String(code[1]))
  }
}

function queryOf(manager: EventRun, target: JumpTarget, payload: ActionPayload | undefined) {
  const values = { ...buildParamValues(target.paramConfig, manager.context(payload)), ...manager.extraData.jumpData }
  // A new record that this page keeps is empty. One with an id is the server's, as is one that nobody takes back.
  const isKept = 'formData' in values && !values.formId && target.returnConfig?.length
  return { ...(isKept && { formData: '' }), ...asQuery(values) }
}

/** A page that a component shows inside this one. */
export const innerPage = (manager: EventRun, target: JumpTarget, payload: ActionPayload | undefined) => ({
  ...target,
  query: queryOf(manager, target, payload),
  returned: takeReturned(manager, target),
})

export const openInPlace = ({ address }: EventRun, id: string, query: Record<string, string>): Promise<unknown> =>
  openPage({ path: `/paasrend/${id}`, query: { ...addressedQuery(address), ...query } })

/** Opens another page: over this one, in its place, or inside one of its components. */
export const jumpPage: ActionHandler = async (manager, { params, bindCompUid }, payload) => {
  const { targetPage, jumpWay, jumpPopConfig } = (params ?? {}) as {
    targetPage?: JumpTarget
    jumpWay?: number
    jumpPopConfig?: JumpPopConfig
  }
  if (!jumpWay || !targetPage?.id || manager.isLeft()) return
  const id = String(targetPage.id)
  const target = { ...targetPage, id }
  if (jumpWay === WAY.inside) {
    const holder = manager.component(String(bindCompUid))
    if (holder) holder.compAttr.currentPage = innerPage(manager, target, payload)
    return
  }
  const query = queryOf(manager, target, payload)
  // The app has one window: a page "in a new one" stands over this one, which stays as it is.
  const isWindow = jumpWay === WAY.window
  // Where this one has closed itself, nothing can stand over it.
  if (manager.backAt || (!isWindow && jumpWay !== WAY.modal)) return openInPlace(manager, id, query)
  // Another tap was answered first: the member is reading there.
  if (manager.page.modal && manager.page.modal.opening !== manager.opening) return
  // The next tap on the field opens it again.
  if (manager.eventType === 'focus') (document.activeElement as HTMLElement | null)?.blur()
  const look = isWindow ? { style: 'all' } : (jumpPopConfig ?? { titleWay: 1, style: 'right', size: 'big' })
  manager.page.modal = {
    opening: (manager.opening = ++openings),
    pageId: id,
    query,
    title: isWindow ? undefined : titleOf(manager, look, payload),
    look: { style: look.style, size: look.size },
    isWindow,
    returned: takeReturned(manager, target),
    closed: (byMember) => void manager.runLater(byMember ? target.userReturnActions : target.returnActions, payload),
  }
}

/** Pages that stored links open on the designer's site: the app shows them itself. */
const DESIGNERS = /#\/website\/(\d+)\/default(\?.*)?$/
const BY_PHONE = ['tel:', 'mailto:']
const IN_QUERY = /=<input[^>]*>/g

/** What members have typed may be no address at all. */
function readAddress(address: string): { href: string; protocol: string } {
  try {
    return new URL(/^[a-z][\w+.-]*:/i.test(address) ? address : `https://${address}`)
  } catch {
    return { href: '', protocol: '' }
  }
}

/** A link holds values of the page: only web pages, calls and mails open, and the app's own pages. */
export const jumpLink: ActionHandler = async (manager, { params }, payload) => {
  const { targetPage } = (params ?? {}) as { targetPage?: string }
  // A value in a query may hold "&" or "#" itself.
  const template = targetPage?.replace(IN_QUERY, (tag) => `=${encodeURIComponent(manager.text(tag.slice(1), payload))}`)
  const address = manager.text(template, payload).replace(/&amp;/g, '&').trim()
  if (!address || manager.isLeft()) return
  const [, own] = /^#?(\/(?!\/).*)$/.exec(address) ?? []
  const [, pageId, query = ''] = DESIGNERS.exec(address) ?? []
  if (pageId) return openPage(`/paasrend/${pageId}${query}`)
  if (own) return openPage(own)
  const { href, protocol } = readAddress(address)
  if (BY_PHONE.includes(protocol)) location.href = href
  else if (isWebAddress(href)) await openPage(`/jumpOut/${encodeURIComponent(href)}`)
  else toast(t('mrl.lowCode.noLink'))
}

// No page needs this yet.

const PAGE_TYPES = [0, 1, 2, 3, 4, 5, 6]
interface PageCall extends ValueContext {
  layoutId: string
  type: number | string
  /** One of the ways. */
  mode: number
  paramsConfig?: ParamConfigItem[]
  /** Goes along in the query. */
  extro?: Record<string, unknown>
  host?: string
}
/** Where the platform's own site shows a page. It finds its parameters under its id on the window (`paramsToChild`); opened in this one it takes them along. */
export function getUrl({ layoutId, type, mode, paramsConfig, extro, host = location.origin, ...context }: PageCall) {
  if (!layoutId || !mode || !PAGE_TYPES.includes(Number(type))) throw new Error('getUrl参数缺失！')
  const params = buildParamValues(paramsConfig, context)
  mrlPaaS().paramsToChild = { ...(mrlPaaS().paramsToChild as object), [layoutId]: params }
  const query = {
    type,
    screen: 'desktop',
    ...extro,
    jumpType: mode,
    ...(mode === WAY.here && params),
    ...(isTestView() && { permitEnable: 0 }),
    ...(queryValue('useType') === 'portal' && { useType: 'portal' }),
  }
  const text = Object.entries(asQuery(query)).map((pair) => pair.map(encodeURIComponent).join('='))
  const site = isTestView() ? 'paas-admin' : 'vue/paas-designer'
  return `${host}/${site}/?${Math.floor(Math.random() * 100)}#/website/${layoutId}/default?${text.join('&')}`
}
