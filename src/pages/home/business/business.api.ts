import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { CanvasPage } from '@/contracts/home'
import type { CubeLayout } from '@/contracts/engine'

/** Addresses of the business homes; ids go behind them. */
export const businessHomePaths = {
  homebusinessConUrl: servicePath('system/business-home-config'),
  enHomeConfigFun: servicePath('system/home-config/findByParentId?homeConfigId='),
  canvasUrl: servicePath('system/canvas'),
}

export interface BusinessHomeConfig {
  organizationId?: string
  /** 1: flagged as a branch. */
  branchMark?: number
  /** JSON text: codes of the details that guests may open. */
  appEnableDetailBrowse?: string
  homePageJson?: { id?: string; type: number; extraParam?: string; canvasPageConfigId?: string }[]
  /** The default canvas; a home without it has no layout of its own. */
  pcCanvasJson?: string
}

export interface HomeTemplate {
  listApp?: { cubeLayout?: CubeLayout }[]
}
export interface PageTemplate {
  layout?: string | HomeTemplate
}

export const getBusinessHomeConfig = (id: string): Promise<BusinessHomeConfig> =>
  http.get(`${businessHomePaths.homebusinessConUrl}/${idPath(id)}`)
/** The home's version in another language. */
export const getChildHomes = (id: string): Promise<{ id: string }[]> =>
  http.get(`${businessHomePaths.enHomeConfigFun}${idPath(id)}`)
export const requestBranchHome = (id: string, params: { isLogin: boolean; previewFront?: 1 }): Promise<void> =>
  http.get(servicePath(`system/business-home-config/validate/${idPath(id)}`), { params })

export const getCanvasBatch = (params: { ids: string }): Promise<CanvasPage[]> =>
  http.get(servicePath('system/page/batch'), { params })
export const getCanvasPage = (id: string): Promise<CanvasPage> => http.get(servicePath(`system/page/${idPath(id)}`))
export const getDefaultHome = (id: string, params?: Record<string, string>): Promise<CanvasPage> =>
  http.get(`${businessHomePaths.canvasUrl}/${idPath(id)}`, { params })
export const getTemplateListApi = (params: { businessType: number; client: number }): Promise<PageTemplate[]> =>
  http.get(servicePath('system/page/templates'), { params })
