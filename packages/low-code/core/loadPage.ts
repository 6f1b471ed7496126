import type { HttpFailure } from '@/common/request/http.types'
import { t, textsFor } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { readText } from '@/common/stored'
import type { AppInfor, EventBinding, PageComponent, PageVariable, StoredPage } from '@/contracts/lowCode'
import { allComponents } from './components'
import type { LowCodePage } from './page'
import { loadPageTexts } from './pageTexts'
import { loadParts } from './registry'
import { getErrorCodeList, getPageInfo } from './request/definition.api'
import { isFailed, refusal, replyText } from './request/failures'
import { findPosition } from './systemVariables'
import { numberOf } from './values/numbers'

const isComponent = (value: unknown): value is PageComponent => Boolean((value as PageComponent | null)?.compAttr?.uid)

const TEXTS = ['', 'SHORT_TEXT', 'LONG_TEXT', 'RICH_TEXT']
/** An address holds texts alone, records and lists as JSON. "false" would hold. */
function readGiven(text: string, { dataType = '', defaultValue }: PageVariable): unknown {
  if (dataType === 'OBJECT' || dataType === 'ARRAY') return readText<unknown>(text, defaultValue)
  // People, files and their like are records, too.
  if (!TEXTS.includes(dataType) && /^[{[]/.test(text)) return readText<unknown>(text, text)
  if (dataType === 'LOGICAL' && /^(true|false)$/.test(text)) return text === 'true'
  return ['INTEGER', 'DECIMAL'].includes(dataType) ? numberOf(text) : text
}
/** Parameters begin with what the page was opened with, others with what its author has typed. */
function withGiven(list: PageVariable[], given: Record<string, string> = {}): PageVariable[] {
  return list.map((entry) => {
    const { name, id, defaultValue } = entry
    const text = given[name] ?? given[id]
    const own = typeof defaultValue === 'string' ? readGiven(defaultValue, entry) : defaultValue
    return { ...entry, defaultValue: own, ...(text !== undefined && { value: readGiven(text, entry) }) }
  })
}

/** The one place that knows the form in which pages are stored. */
function readDefinition(stored: StoredPage, given: Record<string, string>): Partial<LowCodePage> {
  const appInfor = (typeof stored.AppInfor === 'string' ? readText(stored.AppInfor, {}) : stored.AppInfor) as AppInfor
  const components = typeof stored.PageInfor === 'string' ? readText(stored.PageInfor, null) : stored.PageInfor
  if (!Array.isArray(components) || !components.every(isComponent)) throw refusal(t('mrl.lowCode.damaged'))
  const { paramList = [], variableConfig = [], cacheList = [] } = { ...stored.VarMap, ...appInfor?.default }
  return {
    appId: stored.appId ?? stored.CurrentApps?.appId ?? '',
    appCode: stored.appCode ?? '',
    companyId: stored.companyId ?? stored.CurrentApps?.companyId ?? '',
    currentApps: stored.CurrentApps ?? {},
    appInfor: appInfor ?? {},
    pageInfor: components,
    varMap: { paramList: withGiven(paramList, given), variableConfig: withGiven(variableConfig), cacheList },
    pageEvents: stored.pageEvents ?? [],
    processFuncs: stored.processFuncs ?? [],
    returnParams: stored.returnParams ?? [],
    logicMaps: stored.logicMaps ?? [],
    customEvents: (stored.customEvents as EventBinding[]) ?? [],
    pageActions: stored.pageActions ?? '',
    defaultActions: stored.defaultActions ?? '',
    permissionsInfo: stored.permissionsInfo ?? {},
    compConfigData: stored.compConfigData ?? [],
    global: stored.Global ?? {},
  }
}

/** Loads a page's definition into it; rejects as `useAnswer` expects, and then leaves the page as it was. */
export async function loadPage(page: LowCodePage): Promise<PageComponent[]> {
  const isPage = /^\d+$/.test(page.pageId)
  const asked = isPage ? getPageInfo(page.pageId) : undefined
  asked?.catch(() => undefined)
  await textsFor('/packages/low-code')
  if (!asked) throw refusal(t('mrl.lowCode.unknown'))
  const reply = await asked.catch((failure: HttpFailure) => {
    throw failure.status === 401 ? refusal(t('mrl.lowCode.forMembers')) : failure
  })
  if (isFailed(reply)) throw refusal(replyText(reply, page.pageId))
  if (!reply.data) throw refusal(t('mrl.lowCode.unknown'))
  const definition = readDefinition(reply.data, page.query)
  // Pulled down, it still knows what it was opened with, and which record it has stored.
  if (page.pageInfor.length) definition.varMap!.paramList = page.varMap.paramList
  // All of them, also those of later steps: a field that isn't there yet would be judged by nobody.
  await Promise.all([loadParts(allComponents(definition.pageInfor)), findPosition(page.systemList, reply.data)])
  Object.assign(page, definition)
  // Nobody waits for translations and for the words of refusals.
  quietly('texts of the page', loadPageTexts(page))
  quietly(
    'error codes',
    getErrorCodeList(page.companyId).then((table) => void (page.errorCodeMessage = table)),
  )
  return page.pageInfor
}
