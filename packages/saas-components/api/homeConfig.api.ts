import { servicePath } from '@/common/api/paths'
import { ifEnablePageApp } from '@/common/guests/guests'
import { http } from '@/common/request/http'
import { getCloudFilePreUrl, type CloudFileDescriptor } from '@/common/settings/addresses'

export interface HomeBanner {
  id: string
  appImagePath: string
  /** 1: published. */
  state: number
  /** What a tap opens: a page of the app or an outside address. */
  link?: string
  name?: string
  [field: string]: unknown
}

export const getBranchBannerList = (params: {
  clientType: number
  moduleHomeConfigId: string
}): Promise<HomeBanner[]> => http.get(servicePath('system/home-advertisement'), { params })

/** Those that the designer shows, published or not. */
export const getBannerList = (params: {
  clientType: number
  moduleHomeConfigId: string
  page: number
  pageSize: number
}): Promise<{ items: HomeBanner[] }> => http.get(servicePath('system/home-advertisement-cfg/pages'), { params })

interface HomeModuleRequest {
  name?: string
  homeConfigId: string
  moduleCode: 'module'
  regionCode: 'module'
  clientType?: number
}
/** A widget that was just placed on a page gets a place for its data. */
export const getHomeModuleId = (module: HomeModuleRequest): Promise<{ id: string }> =>
  http.post(servicePath('system/home-module-cfg'), module)

/** What an administrator placed in a block of chosen content: an object by kind and id. */
export interface HomeContent {
  id: string
  dataType: number
  dataId: string
  sort: number
  [field: string]: unknown
}

export const getBranchResourceInCustom = (params: {
  moduleHomeConfigId: string
  size?: number
}): Promise<HomeContent[]> => http.get(servicePath('system/home-content'), { params })

export const getResourceInCustom = (params: {
  moduleHomeConfigId: string
  clientType?: number
  page: number
  pageSize: number
}): Promise<{ items: HomeContent[] }> => http.get(servicePath('system/home-content-cfg/pages'), { params })

/** The address at which a sound file is heard; guests have a road of their own. */
export async function getAudioPathCloud(params: { id: string }): Promise<string> {
  return getCloudFilePreUrl(
    await http.get<CloudFileDescriptor>(
      servicePath(`file-agent/file/${ifEnablePageApp() ? 'preview-guest' : 'preview'}`),
      { params },
    ),
  )
}

/** A branch's home. */
export interface ShownBranch {
  id: string
  name: string
  logoPath?: string
}
interface BranchQuery {
  orgHomeConfigId: string
  clientType: 2
  size: number
}
export const homeBranchShow = (params: BranchQuery): Promise<ShownBranch[]> =>
  http.get(servicePath('system/home-branch-show-cfg/find-db-added-list'), { params })
/** As the designer has them just now. */
export const homeCfgBranchsShow = (params: BranchQuery): Promise<ShownBranch[]> =>
  http.get(servicePath('system/home-branch-show-cfg/find-added-list'), { params })
/** The same content page by page. */
export const getCustomResourcePage = (params: {
  moduleHomeConfigId?: string
  page: number
  pageSize: number
  [filter: string]: unknown
}): Promise<{ items: HomeContent[]; recordCount: number }> =>
  http.get(servicePath('system/home-content/page-v2'), { params })
export const getStudentResourceInCustom = (params: {
  moduleHomeConfigId?: string
  clientType?: number
  page: number
  pageSize: number
  size?: number
}): Promise<{ items: HomeContent[]; recordCount: number }> =>
  http.get(servicePath('system/home-content/page'), { params })
