import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { servicePath } from './paths'

/** A medal as a member holds or wears it. */
export interface MedalRecord {
  id: string
  /** Who holds it. */
  memberId?: string
  medalId?: string
  medalName?: string
  /** Its type, which picks the picture. */
  condition?: number
  /** The level as one digit, or the address of the medal's own picture. */
  imagePath?: string
  level?: number
  obtainTime?: number
  [field: string]: unknown
}

type Paging = { page: number; pageSize: number }
const medals = (path: string) => servicePath(`operation-center/${path}`)

/** Groups of the levels of one medal. */
export const getMedalWall = (params?: object): Promise<MedalRecord[][]> =>
  http.get(medals('medal-manage/find-medal-wall'), { params })
/** Medals that the member hasn't been shown yet. */
export const getObtainedMedalList = (params?: object): Promise<MedalRecord[]> =>
  http.get(medals('medal-record/find-obtained-medals'), { params })
export const findSummaryInfo = (
  params?: object,
): Promise<{ totalCount?: number; medalTotalCount?: number; totalGrowth?: number; rankingPosition?: number } | null> =>
  http.get(medals('medal-summary/find-summary-info'), { params })
/** An empty id: none was worn, or none is worn from now on. */
export const medalUpdateWear = (body: { oldId: string; newId: string }): Promise<unknown> =>
  http.put(medals('medal-record/update-wear'), body)
/** Marks medals as shown; `ids` joined by commas. */
export const medalUpdatePop = (body: { ids: string }): Promise<unknown> =>
  http.put(medals(`medal-record/update-pop/${body.ids}`), body)
export const findPersonMedal = (
  params: Paging,
): Promise<ListPage<{ medalName?: string; level?: number; levelGrowth?: number; obtainTime?: number }>> =>
  http.get(medals('medal-record/find-person-medal-paging'), { params })
export const findPersonGrowth = (
  params: Paging,
): Promise<ListPage<{ medalName?: string; level?: number; levelGrowth?: number; totalLevelGrowth?: number }>> =>
  http.get(medals('medal-record/find-person-growth-paging'), { params })
export const findGrowthRanking = (
  params: Paging,
): Promise<{ memberFullName: string; memberName?: string; totalCount?: number; totalGrowth?: number }[]> =>
  http.get(medals('medal-summary/find-growth-ranking'), { params })
export const findMembersMedal = (
  params: Paging & { medalId: string; medalLevel: number },
): Promise<ListPage<{ memberFullName: string; memberName?: string; obtainTime?: number }>> =>
  http.get(medals('medal-record/find-members-medal-paging'), { params })
/** What members wear (`ids` joined by commas), or without ids the member's own. */
export const findWornMedal = (params?: { ids?: string }): Promise<MedalRecord[]> =>
  http.get(medals('medal-record/find-worn'), { params })
