import type { ApiInfo, Assignment, PageAction, PaasReply, ParamConfigItem, ParamsConfig } from '@/contracts/lowCode'
import { CompEventManager } from '../events/CompEventManager'
import { useEvents } from '../events/useEvents'
import { contextOf, usePage } from '../page'
import { usePlace } from '../place'
import { requestListCount, requestListData } from '../request/interface.api'
import { isFailed } from '../request/failures'
import { isRecord, type Pagination } from '../values/paths'
import { atKeys, listOf, reqConfig } from './query'
import type { RecordPage } from './recordPages'

/** Where a list takes its records from. */
export interface ListSource {
  dataSource?: 'dataObject' | 'interface' | (string & {})
  interfaceInfo?: ApiInfo
  /** Of a page interface. */
  paramsConfig?: ParamsConfig
  dataKeys?: string[]
  pageTotalOptions?: (string | { code?: string })[]
  responseConfig?: Assignment[]
  returnActions?: PageAction['returnActions']
  getTotalCount?: boolean
}
export interface ListRow {
  id?: string | number
  [field: string]: unknown
}
export interface ListQuery {
  partVariable: Record<string, unknown>
  pagination: Pagination
  /** Of the tab that stands, for a page interface. */
  paramsConfig?: ParamsConfig
}

/** A refusal that the request client has told already. */
const refused = (reply: PaasReply) =>
  Object.assign(new Error('the list was refused'), { status: 422, body: reply, data: reply })

/** Asks the service that a list is bound to; it rejects when there is no answer, and the list keeps what it has. */
export function useListSource(source: () => ListSource) {
  const page = usePage()
  const place = usePlace()
  const { triggerActions } = useEvents()
  const isObject = () => source().dataSource === 'dataObject'
  const context = () => contextOf(page, { partVariable: place.partVariable })

  const request = ({ partVariable, pagination, paramsConfig }: ListQuery) => ({
    ...context(),
    paramsConfig: isObject() ? reqConfig(source().interfaceInfo!) : (paramsConfig ?? source().paramsConfig),
    pagination,
    partVariable,
  })

  async function loadObject(query: ListQuery): Promise<RecordPage<ListRow>> {
    const reply = await requestListData(source().interfaceInfo!, request(query), page.pageId)
    if (isFailed(reply)) throw refused(reply)
    return { rows: Array.isArray(reply.datas) ? (reply.datas as ListRow[]) : [] }
  }

  /** What the author has bound to the answer runs with it. */
  async function loadInterface(query: ListQuery): Promise<RecordPage<ListRow>> {
    const { interfaceInfo, dataKeys, pageTotalOptions, responseConfig, returnActions } = source()
    let answer: PaasReply
    try {
      answer = await requestListData(interfaceInfo!, request(query), page.pageId)
      if (isFailed(answer)) throw refused(answer)
    } catch (failure) {
      void triggerActions(returnActions?.fail)
      throw failure
    }
    const [first] = listOf<ParamConfigItem>(interfaceInfo!.resBody)
    const reply = interfaceInfo!.type === 2 && first ? { [String(first.code)]: answer } : answer
    const total = pageTotalOptions?.length ? Number(atKeys(reply, pageTotalOptions)) : NaN
    new CompEventManager(page).assign(responseConfig, reply)
    void triggerActions(returnActions?.success, { interfaceResponse: reply })
    const rows = dataKeys?.length ? atKeys(reply, dataKeys) : (answer.datas ?? answer.data)
    return {
      rows: Array.isArray(rows) ? (rows as ListRow[]) : [],
      total: Number.isNaN(total) ? undefined : total,
    }
  }

  /** Undefined when the service doesn't say: a list stands without its count. */
  async function count(query: ListQuery): Promise<number | undefined> {
    try {
      const { data } = await requestListCount(source().interfaceInfo!, request(query), page.pageId)
      const number = isRecord(data) || data === null || data === undefined ? NaN : Number(data)
      return number >= 0 ? number : undefined
    } catch (failure) {
      console.warn('count of a list', failure)
      return undefined
    }
  }

  return {
    isObject,
    context,
    count,
    /** A test view asks nothing. */
    load: (query: ListQuery): Promise<RecordPage<ListRow>> => {
      if (!source().interfaceInfo?.reqUri || location.href.includes('permitEnable=0'))
        return Promise.resolve({ rows: [], total: 0 })
      return isObject() ? loadObject(query) : loadInterface(query)
    },
  }
}
