/*
 * Reads the lists and banners of the activity home and looks up outside activities by their ids.
 * The list readers share `getAll`, which adds `clientType` to the query and turns a null answer
 * into an empty array, so callers can go through the result at once. The lookup by ids posts
 * instead and hands its answer on unchanged.
 */
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { ExternalActivity } from '@/contracts/activity'

export type ActivityHomeItem = {
  id: string
  /** 0 and 7 live room, 1 class, 2 exam, 3 questionnaire, 4 outside activity. */
  dataType: number
  /** 1: a class that the app doesn't open. */
  trainType?: number
  name: string
  coverPath?: string
  /**
   * Milliseconds since the epoch: the timeline compares it with its clock and feeds it to `new
   * Date`.
   */
  startTime: number
  endTime: number
  /** 0: the server lists it as running. */
  dataGroup?: number
}
/**
 * `type` has its own numbering, apart from `dataType`: 2 is a live room here but an exam in a row.
 * What opens is `targetId`; `id` is the banner itself.
 */
export type ActivityBanner = { id: string; type: number; targetId: string; path?: string; name?: string; url?: string }
export interface ActivityQuery {
  page: number
  pageSize: number
  currentTime: number
  liveType?: number | ''
}

const path = (way: string) => servicePath(`human/activity/front/${way}`)
/** Where there is nothing to list the service may answer nothing. */
const getAll = async <T>(way: string, params: object): Promise<T[]> =>
  (await http.get<T[] | null>(path(way), { params: { clientType: 2, ...params } })) ?? []
export const getActivityBannerAction = (config: string): Promise<ActivityBanner[]> => getAll('banners', { config })
export const getInProcessingDataList = (query: ActivityQuery & { config: string }): Promise<ActivityHomeItem[]> =>
  getAll('processing', query)
export const getComeUpDataList = (query: ActivityQuery & { config: string }): Promise<ActivityHomeItem[]> =>
  getAll('coming', query)
export const getCompleteDataList = (query: ActivityQuery & { config: string }): Promise<ActivityHomeItem[]> =>
  getAll('complete', query)

export const getExternalActivityIds = ({ ids }: { ids: string }): Promise<ExternalActivity[]> =>
  http.post(servicePath('training/external-activity/list'), { ids }, { emulateJSON: true })
