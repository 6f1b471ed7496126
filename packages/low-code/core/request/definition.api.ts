import { idPath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { keepStored, readStored } from '@/common/stored'
import type { ErrorCodeTable, PageComponent, PaasReply, StoredPage } from '@/contracts/lowCode'
import { dialectOf } from '../openPages'
import { isFailed } from './failures'
import { askReply } from './paas.api'

/** In the services' addresses: 0 for computers. */
const PHONE = 1
/** The list of components counts otherwise. */
const PHONE_COMPONENTS = 2

interface NetworkFile {
  path?: string
}
interface NetworkConfig {
  /** The company's pages are published as files. */
  fileCloud?: boolean | number | string
  cdnViewUrl?: string
}
interface NetworkDetail {
  companyConfig?: NetworkConfig
  pageInfoCdn?: NetworkFile
  pageCompCdn?: NetworkFile
  errorCodeCdn?: NetworkFile
}

/** What the last page told about the company's published files; lists and messages are read from there too. */
const DETAIL = 'cdn-data'
interface KeptDetail {
  cdnConfig?: NetworkConfig
  compListConfig?: NetworkFile
  errorCodeCdn?: NetworkFile
}
function keptDetail(): NetworkDetail {
  const { cdnConfig, compListConfig, errorCodeCdn } = readStored<KeptDetail>(DETAIL, {}, sessionStorage)
  return { companyConfig: cdnConfig, pageCompCdn: compListConfig, errorCodeCdn }
}

const MEMO = 10_000
const reads = new Map<string, { at: number; read: Promise<unknown> }>()

const isPublished = ({ companyConfig: { fileCloud } = {} }: NetworkDetail): boolean =>
  Boolean(fileCloud) && fileCloud !== '0'

/** A published file: a plain request to the content network. A failed one isn't remembered. */
async function fetchCdnJson<T>(detail: NetworkDetail, file?: NetworkFile, isKept = false): Promise<T | undefined> {
  if (!isPublished(detail) || !file?.path) return undefined
  const address = `${detail.companyConfig!.cdnViewUrl}/${file.path}`
  const known = reads.get(address)
  const read = isKept && known && Date.now() - known.at <= MEMO ? known.read : http.get<T>(address)
  if (isKept) reads.set(address, { at: Date.now(), read })
  try {
    return (await read) as T
  } catch (failure) {
    reads.delete(address)
    console.warn('cdn 获取数据失败', failure)
    return undefined
  }
}

async function getCdnDetail(pageId: string): Promise<NetworkDetail> {
  const { code, data } = await askReply<NetworkDetail>({
    url: `saas/page-info/${dialectOf(pageId).published(PHONE, pageId)}`,
    outerPageId: pageId,
    noPopupMessage: true,
  }).catch((failure: unknown) => {
    console.warn('获取 CDN 配置异常', failure)
    return { code: 1 } as PaasReply<NetworkDetail>
  })
  if (Number(code) !== 0 || !data) return {}
  const { companyConfig: cdnConfig, pageCompCdn: compListConfig, errorCodeCdn } = data
  keepStored(DETAIL, { cdnConfig, compListConfig, errorCodeCdn } satisfies KeptDetail, sessionStorage)
  return data
}

/** The stored definition of a page: as a published file, else from the service. */
export async function getPageInfo(pageId: string): Promise<PaasReply<StoredPage>> {
  const { definition, headers } = dialectOf(pageId)
  const ask = () =>
    askReply<StoredPage>({
      url: `saas/page-info/${definition(PHONE, pageId)}`,
      headers,
      outerPageId: pageId,
      noPopupMessage: true,
    })
  // Both at once, unless the company is known to publish its pages.
  const asked = isPublished(keptDetail()) ? undefined : ask()
  asked?.catch(() => undefined)
  const detail = await getCdnDetail(pageId)
  const data = await fetchCdnJson<StoredPage>(detail, detail.pageInfoCdn)
  return data ? { code: 0, data } : (asked ?? ask())
}

/** The company's own components. */
export async function getPageCompList(label?: string): Promise<PageComponent[]> {
  type List = PageComponent[] | { records?: PageComponent[] }
  const detail = keptDetail()
  const published = await fetchCdnJson<List>(detail, detail.pageCompCdn, true)
  const list =
    published ??
    (
      await askReply<List>({
        url: 'saas/page-comp/page',
        params: { current: 1, size: 1000, client: PHONE_COMPONENTS, label },
        cacheConfig: { isCache: true, isStorage: 'mrlStore', isExpires: 180 },
        noPopupMessage: true,
      })
    ).data
  return (Array.isArray(list) ? list : list?.records) ?? []
}

interface ErrorItem {
  code: number | string
  msg?: string
  i18nKey?: string
}
const KEPT_CODES = 'paasErrorCodeList'
const tableOf = (items: ErrorItem[]): ErrorCodeTable =>
  Object.fromEntries(items.map(({ code, msg, i18nKey }) => [code, { zhCn: msg, i18nKey }]))

/** The company's messages by error code; empty when there are none to be had. */
export async function getErrorCodeList(companyId: string): Promise<ErrorCodeTable> {
  const detail = keptDetail()
  const published = await fetchCdnJson<ErrorItem[]>(detail, detail.errorCodeCdn, true)
  if (Array.isArray(published)) return tableOf(published)
  const kept = readStored<{ companyId?: string; table?: ErrorCodeTable }>(KEPT_CODES, {}, sessionStorage)
  if (kept.table && kept.companyId === companyId) return kept.table
  try {
    const reply = await askReply<ErrorItem[]>({
      url: 'saas/error-code/get',
      params: { companyId },
      noPopupMessage: true,
    })
    const items = Array.isArray(reply) ? (reply as ErrorItem[]) : reply.data
    if (isFailed(reply) || !Array.isArray(items)) return {}
    const table = tableOf(items)
    keepStored(KEPT_CODES, { companyId, table }, sessionStorage)
    return table
  } catch (failure) {
    console.warn('error codes of the company', failure)
    return {}
  }
}

/** A component that the company has put together itself: its parts, and the script that their actions call. */
export interface CustomDefinition {
  module?: PageComponent[] | string
  PageInfor?: PageComponent[]
  pageActions?: string
}
export async function getCustomComponent(id: string): Promise<CustomDefinition | undefined> {
  const { data } = await askReply<CustomDefinition>({
    url: `paas-mgr/page-comp/${idPath(id)}`,
    cacheConfig: { isCache: true, isStorage: 'mrlStore', isExpires: 180 },
    noPopupMessage: true,
  })
  return data
}
