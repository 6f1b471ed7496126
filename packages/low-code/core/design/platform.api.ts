/*
 * Requests to the platform's backend for the design tools, all of which end in `askReply`.
 * Endpoints with a fixed method stand in one table and go through `askPlatform`, which takes an
 * entry apart and fills in the id; the functions for data objects build on it. Paths that depend
 * on the language, the client or the page's `useType` are put together separately and skip the
 * table. Failures are not caught here, so they reach the caller.
 */
import { idPath } from '@/common/api/paths'
import { currentLanguage } from '@/common/i18n/i18n'
import type { PaasReply, StoredPage } from '@/contracts/lowCode'
import type { DataField } from '../field/dataObject/dataField.types'
import { queryValue } from '../menuId'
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
  dataObjectFields: 'GET paas-mgr/data-object/list-children/{id}',
  fieldsOfSeveral: 'POST paas-mgr/data-object/list-children/by-objectIds',
  commonDataObjects: 'GET paas-mgr/common/data-object/list-common',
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

/**
 * `id` counts only where the path holds "{id}", and has to be given there. An undefined one
 * becomes '', which does no harm when `saveDataObject` adds an object, as that path has no place
 * for it.
 */
export function askPlatform<T = unknown>(
  name: keyof typeof platformRequests,
  { id = '', query, body }: { id?: string; query?: object; body?: object } = {},
): Promise<PaasReply<T>> {
  // Relies on exactly one space in each entry: 'GET paas-mgr/query/page' gives 'GET' and
  // 'paas-mgr/query/page'.
  const [method, path] = platformRequests[name].split(' ') as ['GET' | 'POST' | 'PUT', string]
  // As a function's result the id is put in literally; in a replacement string "$&" would be read
  // as a pattern.
  return askReply<T>({ method, url: path.replace('{id}', () => idPath(id)), params: query, body })
}

/** One that has an id is changed, any other is new. */
export const saveDataObject = <T = unknown>(object: { id?: string }): Promise<PaasReply<T>> =>
  askPlatform<T>(object.id ? 'changeDataObject' : 'addDataObject', { id: object.id, body: object })

/** The fields of a data object, as another one sees them that names it. */
export const getDataObjectChildren = (id: string, objectId?: string): Promise<PaasReply<DataField[]>> =>
  askPlatform('dataObjectFields', { id, query: { objectId } })
/**
 * Missing ids are dropped, and if none is left an empty array is still sent. Resolves to the
 * reply's `data` alone, unlike `getDataObjectChildren`, which gives the whole reply.
 */
export const getDataObjectChildrenByIds = async (ids: (string | undefined)[]): Promise<unknown> =>
  (await askPlatform('fieldsOfSeveral', { body: ids.filter(Boolean) })).data

/** A page as its author has left it, published or not. */
export const getDesignedPage = (
  id: string,
  { client = 1, isPortal = false }: { client?: number; isPortal?: boolean } = {},
): Promise<PaasReply<StoredPage>> =>
  askReply({ url: `paas-mgr/${isPortal ? 'page-portal' : 'page-info'}/${client}/${idPath(id)}/${currentLanguage()}` })

/**
 * Spread after `current` and `size` but naming neither, so a catalogue asks for its first page in
 * its own size.
 */
interface CatalogueQuery {
  client?: number
  label?: string
  appId?: string
  domainId?: string
}
/** What authors choose components from; those of pages for "me" stand elsewhere. */
const catalogue =
  (all: string, personal: string, size = 10_000) =>
  (query: CatalogueQuery = {}): Promise<PaasReply> =>
    askReply({
      url: `${queryValue('useType') === 'personal' ? personal : all}/page`,
      params: { current: 1, size, ...query },
    })
/**
 * The path is chosen at each call, not here: with `useType` 'personal' it is saas/page-comp/page,
 * otherwise paas-mgr/page-comp/page.
 */
export const getCompList = catalogue('paas-mgr/page-comp', 'saas/page-comp')
export const getPlatformCompList = catalogue('paas-mgr/platform-comp', 'saas/comp-category')
/**
 * Asks for up to 1000 entries instead of the default 10,000; what lies beyond that is not fetched.
 */
export const getCompCategoryList = catalogue('paas-mgr/comp-category', 'saas/comp-category', 1000)
export const getPlatformCompCategoryList = catalogue('paas-mgr/platform-comp-category', 'saas/comp-category')
