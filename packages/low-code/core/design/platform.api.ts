import { idPath } from '@/common/api/paths'
import type { PaasReply } from '@/contracts/lowCode'
import { askReply } from '../request/paas.api'

/** What the platform's design tools ask: method and path; "{id}" is filled in. */
export const platformRequests = {
  storageAuthorisation: 'GET paas-mgr/auth/storage',
  apps: 'GET paas-mgr/app/page/',
  appCategories: 'GET paas-mgr/app-category/page',
  companyConfig: 'GET paas-mgr/company-config',
  newAppCode: 'GET paas-mgr/app/create/code',
  slaveObjects: 'GET paas-mgr/data-object/{id}/slave/info',
  dataObject: 'GET paas-mgr/data-object/{id}',
  /** `id`: the data object's; of a page the application's. */
  newFormCode: 'GET paas-mgr/page-form/create/code/{id}',
  newPageCode: 'GET paas-mgr/page-info/create/code/{id}',
  newDataObjectCode: 'GET paas-mgr/data-object/create/code',
  addDataObject: 'POST paas-mgr/data-object/custom',
  changeDataObject: 'PUT paas-mgr/data-object/custom/{id}',
  forms: 'GET paas-mgr/page-form/page',
  changePageComponent: 'PUT paas-mgr/page-comp/{id}',
  changePlatformComponent: 'PUT paas-mgr/platform-comp',
  addPlatformComponent: 'POST paas-mgr/platform-comp/',
  queries: 'GET paas-mgr/query/page',
  apiCategories: 'GET paas-mgr/api-category/list',
  portals: 'GET paas-mgr/portal/page',
  portalPages: 'GET paas-mgr/page-portal/page',
  pages: 'GET paas-mgr/page-info/page',
  dataObjects: 'GET paas-mgr/data-object/page',
  pageCategories: 'GET paas-mgr/page-category/page',
  systemMenus: 'GET paas-mgr/sys-menu/list',
} as const satisfies Record<string, `${'GET' | 'POST' | 'PUT'} ${string}`>

export function askPlatform<T = unknown>(
  name: keyof typeof platformRequests,
  { id = '', query, body }: { id?: string; query?: object; body?: object } = {},
): Promise<PaasReply<T>> {
  const [method, path] = platformRequests[name].split(' ') as ['GET' | 'POST' | 'PUT', string]
  return askReply<T>({ method, url: path.replace('{id}', () => idPath(id)), params: query, body })
}

/** One that has an id is changed, any other is new. */
export const saveDataObject = <T = unknown>(object: { id?: string }): Promise<PaasReply<T>> =>
  askPlatform<T>(object.id ? 'changeDataObject' : 'addDataObject', { id: object.id, body: object })
