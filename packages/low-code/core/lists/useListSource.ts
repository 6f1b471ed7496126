import { inject } from 'vue'
import { markTold } from '@/common/feedback/feedback'
import type { ApiInfo, Assignment, PageAction, PaasReply, ParamsConfig } from '@/contracts/lowCode'
import { CompEventManager } from '../events/CompEventManager'
import { namedAnswer } from '../events/interfaceAction'
import { useEvents } from '../events/useEvents'
import { isTestView } from '../menuId'
import { contextOf, usePage } from '../page'
import { usePlace } from '../place'
import { isRecord, type Pagination } from '../values/paths'
import { DESIGN } from '../view/design'
import { askRecords, countRecords, readCount } from './listRequest'
import { atKeys, reqConfig } from './query'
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

/** Without the empty places that some services leave in a list. */
const rowsIn = (list: unknown): ListRow[] => (Array.isArray(list) ? list.filter(isRecord) : [])

/** While its page is designed a list shows some records that nobody has. */
const sampleRows = (pageSize: unknown): ListRow[] =>
  Array.from({ length: Math.min(Number(pageSize) || 3, 10) }, (_, id) => ({ id, data1: 'zm', data2: '33' }))

/** Asks the service that a list is bound to; it rejects when there is no answer, and the list keeps what it has. */
export function useListSource(source: () => ListSource) {
  const page = usePage()
  const place = usePlace()
  const { triggerActions } = useEvents()
  const isDesigned = Boolean(inject(DESIGN, undefined))
  /** A test view asks nothing, nor does a list that is bound to no service. */
  const isSilent = () => isTestView() || !source().interfaceInfo?.reqUri
  const isObject = () => source().dataSource === 'dataObject'
  const context = () => contextOf(page, { partVariable: place.partVariable })

  const request = ({ partVariable, pagination, paramsConfig }: ListQuery) => ({
    ...context(),
    paramsConfig: isObject() ? reqConfig(source().interfaceInfo!) : (paramsConfig ?? source().paramsConfig),
    pagination,
    partVariable,
  })

  async function loadObject(query: ListQuery): Promise<RecordPage<ListRow>> {
    const reply = await askRecords(source().interfaceInfo!, request(query), page)
    return { rows: rowsIn(reply.datas) }
  }

  /** What the author has bound to a request that fails takes the place of our own words. */
  function handleFailure(failure: unknown): void {
    const actions = source().returnActions?.fail
    if (actions?.length) markTold(failure)
    void triggerActions(actions)
  }

  let asked = 0
  /** What the author has bound to the answer runs with it, unless something else has been asked since. */
  async function loadInterface(query: ListQuery): Promise<RecordPage<ListRow>> {
    const own = ++asked
    const { interfaceInfo, dataKeys, pageTotalOptions, responseConfig, returnActions } = source()
    let answer: PaasReply
    try {
      answer = await askRecords(interfaceInfo!, request(query), page)
    } catch (failure) {
      if (own === asked) handleFailure(failure)
      throw failure
    }
    const reply = namedAnswer(interfaceInfo!, answer)
    if (own === asked) {
      new CompEventManager(page).assign(responseConfig, reply)
      void triggerActions(returnActions?.success, { interfaceResponse: reply })
    }
    return {
      rows: rowsIn(dataKeys?.length ? atKeys(reply, dataKeys) : (answer.datas ?? answer.data)),
      total: pageTotalOptions?.length ? readCount(atKeys(reply, pageTotalOptions)) : undefined,
    }
  }

  return {
    isObject,
    context,
    isDesigned,
    handleFailure,
    count: async (query: ListQuery) =>
      isDesigned || isSilent() ? undefined : countRecords(source().interfaceInfo!, request(query), page),
    load: (query: ListQuery): Promise<RecordPage<ListRow>> => {
      if (isDesigned) return Promise.resolve({ rows: sampleRows(query.pagination.pageSize) })
      if (isSilent()) return Promise.resolve({ rows: [], total: 0 })
      return isObject() ? loadObject(query) : loadInterface(query)
    },
  }
}
