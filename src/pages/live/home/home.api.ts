import { servicePath } from '@/common/api/paths'
import { getRuleConfig } from '@/common/api/system.api'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { LiveBannerItem, LiveListItem, ScheduledLive } from './home.types'

const path = (name: string) => servicePath(`mix-biz/live-home/${name}`)
interface Page {
  page: number
  pageSize: number
  supplier: number
}

/** Whether members may hold lives of their own. */
export const getLiveEntryConfig = (): Promise<{ value?: string | null }> =>
  getRuleConfig({ key: 'LIVE_ENTRANCE_SWITCH', useStorage: false })
export const getLiveBanner = (): Promise<LiveBannerItem[]> => http.get(path('banners'))
export const getHotLiveList = (params: Page): Promise<ListPage<LiveListItem>> => http.get(path('hot'), { params })
export const getLiveReview = (params: Page): Promise<ListPage<LiveListItem>> => http.get(path('reviews'), { params })
export const getLiveSchedule = (params: {
  startTime: number
  endTime: number
  supplier: number
}): Promise<ScheduledLive[]> => http.get(path('schedule'), { params })
