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

/** Nothing of another page's binding is left. */
const fresh = (item: ParamConfigItem): ParamConfigItem => ({
  ...item,
  rightValue: null,
  assignType: null,
  id: item.id ?? `${Date.now()}${Math.floor(Math.random() * 1000)}`,
  valueType: undefined,
  value: null,
  ...(item.children && { children: item.children.map(fresh) }),
})

/** The parameters of an interface, none of them assigned yet. */
export function buildParamsConfig({
  reqUri = '',
  reqBody,
  reqHeader,
  reqQuery,
  reqParams,
}: Partial<ApiInfo>): ParamsConfig {
  const inPath = listOf(reqParams).filter(({ code }) => reqUri.includes(`{${String(code)}}`))
  const lists = { body: listOf(reqBody), header: listOf(reqHeader), query: listOf(reqQuery), params: inPath }
  return Object.fromEntries(
    Object.entries(lists)
      .filter(([, items]) => items.length)
      .map(([name, items]) => [name, items.map(fresh)]),
  )
}
