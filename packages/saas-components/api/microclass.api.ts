import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { ifEnablePageApp } from '@/common/guests/guests'
import { http } from '@/common/request/http'

export interface Competition {
  id: string
  name: string
  coverPath?: string
  competitionBegin?: number
  competitionEnd?: number
  /** Who holds it. */
  holdName?: string
  scjoinMemberCount?: number
  uploadCount?: number
  /** 0 a draft, 1 not begun, 2 open, 3 over, 4 closed, 6 being judged. */
  currentStatus?: number
  sort?: number
}
export interface Work {
  id: string
  name: string
  coverPath?: string
  praiseTotal?: number
  browseTotal?: number
  voteNumber?: number
  /** An empty record where nothing was won. */
  competitionPrize?: { name?: string } | null
  competitionInfo?: { name?: string } | null
  member?: { fullName?: string } | null
}

/** Pages that are open to guests ask on a road of their own. */
const forAll = (path: string) => servicePath(`mix-biz/${path}${ifEnablePageApp() ? '/guest' : ''}`)
interface Paging {
  page: number
  pageSize: number
  clientType: 2
}
export const getCompetitionPool = (params: Paging & { homeConfigId: string }): Promise<ListPage<Competition>> =>
  http.get(forAll('resource-pool/competition'), { params })
export const findCompetitionsByIds = (params: Paging & { ids: string }): Promise<Competition[]> =>
  http.get(forAll('competition/find-by-ids'), { params })
export const findFrontWorks = (params: Paging & { homeConfigId: string; filter?: number }): Promise<ListPage<Work>> =>
  http.get(forAll('works-front/front/find'), { params })
export const findWorksByIds = ({ ids }: { ids: string }): Promise<Work[]> =>
  http.get(servicePath('mix-biz/works/find-by-ids'), { params: { ids } })
