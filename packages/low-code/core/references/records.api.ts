import type { ApiInfo, PaasReply, ParamConfigItem, ParamsConfig } from '@/contracts/lowCode'
import { criteriaOf, criteriaValues, EVERYTHING, merged, pageCriteria, reqConfig, searchValues } from '../lists/query'
import { contextOf, type LowCodePage } from '../page'
import { askRecords } from '../lists/listRequest'
import { isRecord, KIND, walk } from '../values/paths'
import { listOf } from '../values/storedList'
import type { Reference } from './memberRecords'
import type { ModalTableConfig } from './selector.types'

/** Records of a data object: what fields point at that hold neither people nor departments. */

const IDS = 'query_id_custom'

interface Search {
  /** By field code. */
  filter: Record<string, unknown>
  page: number
  pageSize: number
  /** In the tag fields of sub-forms conditions count more than what is searched for; elsewhere less. */
  isFilterFirst?: boolean
}
const paramsOf = ({ dataSource, interfaceInfo, paramsConfig }: ModalTableConfig): ParamsConfig => ({
  ...reqConfig(interfaceInfo ?? {}),
  ...(dataSource === 'interface' && paramsConfig),
})
/** Whether the service of the list has a parameter for what is searched for under this code. */
export const takesSearch = (config: ModalTableConfig, code: string): boolean =>
  JSON.stringify(paramsOf(config)).includes(JSON.stringify([KIND.item, code]))

/** Data objects name their records; of any other interface its author has said where they stand. */
function recordsIn(reply: PaasReply, { tableColSet }: ModalTableConfig): Reference[] {
  const [, ...keys] = tableColSet?.key ?? []
  const rows = Array.isArray(reply.datas) ? reply.datas : keys.length ? walk(reply, keys) : reply.data
  return Array.isArray(rows) ? rows.filter(isRecord) : []
}

/** One page of the records that a member may choose from. */
export async function findRecords(
  config: ModalTableConfig,
  { filter, page: current, pageSize, isFilterFirst }: Search,
  page: LowCodePage,
): Promise<Reference[]> {
  const { dataSource, interfaceInfo, dataObjectConfig = {} } = config
  if (!interfaceInfo) return []
  const isFiltered = dataSource === 'dataObject' && dataObjectConfig.useCustomFilter
  const criteria = isFiltered ? pageCriteria(criteriaOf(dataObjectConfig.customFileterConfig), true) : []
  const context = contextOf(page)
  const [conditions, searched] = [criteriaValues(criteria, context), searchValues(filter)]
  const reply = await askRecords(
    interfaceInfo,
    {
      ...context,
      paramsConfig: paramsOf(config),
      pagination: { current, pageSize },
      partVariable: isFilterFirst ? merged(searched, conditions) : merged(conditions, searched),
    },
    page,
  )
  return recordsIn(reply, config)
}

/** The parameter "ids" takes the ids as the interface wants them; everything else stays as it is set. */
function boundToIds(api: ApiInfo, ids: string) {
  let isText = false
  const bind = (items: ParamConfigItem[] | string | undefined) =>
    listOf(items).map((item) => {
      if (item.code !== 'ids') return item
      isText ||= item.dataType === 'SHORT_TEXT'
      return { ...item, assignType: 2, rightValue: [KIND.item, IDS] }
    })
  const paramsConfig = {
    params: bind(api.reqParams),
    body: bind(api.reqBody),
    query: bind(api.reqQuery),
    header: listOf(api.reqHeader).map((item) =>
      item.code === 'permitEnable' ? { ...item, assignType: 1, rightValue: 'false' } : item,
    ),
  }
  return { paramsConfig, partVariable: { [IDS]: isText ? ids : ids.split(',') } }
}

/** The records of these ids, as far as they can still be found. */
export async function findRecordsByIds(config: ModalTableConfig, ids: string, page: LowCodePage): Promise<Reference[]> {
  const api = config.searchInterfaceInfo ?? config.interfaceInfo
  if (!api) return []
  const takesIds = [api.reqParams, api.reqBody, api.reqQuery].some((items) =>
    listOf(items).some(({ code }) => code === 'ids'),
  )
  const request = takesIds
    ? boundToIds(api, ids)
    : { paramsConfig: reqConfig(api), partVariable: { [IDS]: ids.split(',') } }
  // A list that can't be asked for ids has them among all that it gives.
  const pagination = JSON.stringify(request.paramsConfig).includes(IDS) ? {} : { current: 1, pageSize: EVERYTHING }
  return recordsIn(await askRecords(api, { ...contextOf(page), pagination, ...request }, page), config)
}
