import { parseJson } from '@/common/request/json'
import { readText } from '@/common/stored'
import type { ApiInfo, PaasReply, ParamConfigItem, ParamsConfig } from '@/contracts/lowCode'
import type { DataObject } from '../../../core/field/dataObject/dataField.types'
import { askReply } from '../../../core/request/paas.api'
import { listOf } from '../../../core/values/storedList'

/** An interface as the platform lists it: how it is called stands inside. */
export interface ApiDetail {
  id?: number | string
  reqBody?: ParamConfigItem[] | string
  apiService?: { version?: string; invokerType?: number; invokerCode?: string; resBody?: ApiInfo['resBody'] }
  [field: string]: unknown
}
/** The data objects of the company, with their fields. */
export const getDataObjects = async (): Promise<DataObject[]> =>
  (await askReply<DataObject[]>({ url: 'paas-mgr/data-object/list' })).data ?? []

const INVOKERS = { create: 10, update: 12, getById: 13 }

async function lookUp(objectId: string, invokerTypes: number, clientTypes: unknown): Promise<PaasReply<ApiDetail>> {
  const list = await askReply<{ records?: { id?: number | string }[] }>({
    url: 'paas-mgr/api/page',
    params: { objectId, invokerTypes, clientTypes },
  })
  const id = list.data?.records?.[0]?.id
  if (id === undefined) console.warn('接口没有 id', list.data?.records)
  if (id === undefined || invokerTypes === INVOKERS.getById) return list as PaasReply<ApiDetail>
  return askReply<ApiDetail>({ url: 'paas-mgr/api/detail', params: { id: String(id) } })
}

/** How records of a data object are created, changed and read. */
export async function getObjectCrudApis({ objectId, clientTypes }: { objectId: string; clientTypes: unknown }) {
  const createApiDetailRes = await lookUp(objectId, INVOKERS.create, clientTypes)
  const updateApiDetailRes = await lookUp(objectId, INVOKERS.update, clientTypes)
  const getByIdApiDetailRes = await lookUp(objectId, INVOKERS.getById, clientTypes)
  return { createApiDetailRes, updateApiDetailRes, getByIdApiDetailRes }
}

/** What is stored as JSON text holds long ids as well. */
const asStored = <T>(stored: unknown, empty: T): T =>
  (typeof stored === 'string' ? readText<T>(stored, empty, parseJson) : (stored as T | null)) ?? empty

/** As it is stored, but assigned to nothing. The true settings may stand once more inside the settings. */
function unbound(item: ParamConfigItem): ParamConfigItem {
  const { attrVals: inner, ...outer } = asStored<Record<string, unknown>>(item.attrVals, {})
  return {
    ...item,
    rightValue: null,
    assignType: null,
    ...(item.id !== undefined && { id: String(item.id) }),
    ...(item.attrVals && { attrVals: { ...outer, ...asStored<object>(inner, {}) } }),
    ...(item.children && { children: item.children.map(unbound) }),
  }
}
const PARAMETERS = ['reqBody', 'reqParams', 'reqQuery', 'reqHeader', 'resBody'] as const
/** Reads the parameters of a stored interface in its place. */
export function parseInterfaceInfo<T extends Partial<ApiInfo>>(apiInfo: T): T {
  const info: Partial<ApiInfo> = apiInfo
  for (const name of PARAMETERS) if (info[name]) info[name] = asStored<ParamConfigItem[]>(info[name], []).map(unbound)
  return apiInfo
}

/** Nothing of another page's binding is left. */
const fresh = (item: ParamConfigItem): ParamConfigItem => ({
  ...item,
  id: item.id ?? `${Date.now()}${Math.floor(Math.random() * 1000)}`,
  valueType: undefined,
  value: null,
  ...(item.children && { children: item.children.map(fresh) }),
})

/** The parameters of an interface, none of them assigned yet. */
export function buildParamsConfig(apiInfo: Partial<ApiInfo>): ParamsConfig {
  const { reqUri = '', reqBody, reqHeader, reqQuery, reqParams } = parseInterfaceInfo({ ...apiInfo })
  const inPath = listOf(reqParams).filter(({ code }) => reqUri.includes(`{${String(code)}}`))
  const lists = { body: listOf(reqBody), header: listOf(reqHeader), query: listOf(reqQuery), params: inPath }
  return Object.fromEntries(
    Object.entries(lists)
      .filter(([, items]) => items.length)
      .map(([name, items]) => [name, items.map(fresh)]),
  )
}
