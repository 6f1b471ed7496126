import { ifEnablePageApp } from '@/common/guests/guests'
import { http } from '@/common/request/http'
import { getCloudFilePreUrl, type CloudFileDescriptor } from '@/common/settings/addresses'

export interface HomeBanner {
  id: string
  appImagePath: string
  /** 1: published. */
  state: number
  [field: string]: unknown
}

export const getBranchBannerList = (params: { clientType: number; moduleHomeConfigId: string }): Promise<HomeBanner[]> =>
  http.get('system/home-advertisement', { params })

/** What an administrator placed in a block of chosen content: an object by kind and id. */
export interface HomeContent {
  id: string
  dataType: number
  dataId: string
  sort: number
  [field: string]: unknown
}

export const getBranchResourceInCustom = (params: { moduleHomeConfigId: string; size?: number }): Promise<HomeContent[]> =>
  http.get('system/home-content', { params })

/** The address at which a sound file is heard; guests have a road of their own. */
export async function getAudioPathCloud(params: { id: string }): Promise<string> {
  return getCloudFilePreUrl(await http.get<CloudFileDescriptor>(`file-agent/file/${ifEnablePageApp() ? 'preview-guest' : 'preview'}`, { params }))
}
