/*
 * Fetches what the live home page shows: whether members may hold lives, the banners, the hot
 * lives, the reviews and the schedule. The two lists come page by page for one supplier, while the
 * schedule covers a span of time and its address depends on the service.
 */
import { servicePath } from '@/common/api/paths'
import { getRuleConfig } from '@/common/api/rules.api'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { ServiceName } from '../shared/live.types'
import type { LiveBannerItem, LiveListItem, ScheduledLive } from './home.types'

const path = (name: string) => servicePath(`mix-biz/live-home/${name}`)
/**
 * Goes out as the query just as it stands, so renaming a field here changes the request.
 */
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
/** Each service keeps its own. */
export const getLiveSchedule = async (
  service: ServiceName,
  params: { startTime: number; endTime: number },
): Promise<ScheduledLive[]> =>
  // Nothing, on a day without lives.
  (await http.get<ScheduledLive[] | null>(
    servicePath(
      service === 'gensee' ? 'course-study/gensee-student/get-gensee-schedule' : 'mix-biz/new/get-live-schedule',
    ),
    { params },
  )) ?? []
