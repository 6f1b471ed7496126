/*
 * Fetches the member's boards, one whole board, and the figures of single widgets. The list needs
 * to know the member, so it waits for the session; the other requests take all they need from the
 * caller. The requests for widgets are all made by `figures`, which fixes the end of the address
 * and the types.
 */
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import { whenFirstData } from '@/common/session/session'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { dashListApi } from '~/packages/engine/api/summary.api'
import type {
  Board,
  BoardSlices,
  DashboardListItem,
  DashWidgetExtra,
  Figure,
  PopularItem,
  ReadyChart,
  Terminals,
} from './boards.types'

const SERVICE = 'davinci/api/v3/data-dashboard-info'

/** The boards of whoever is signed in. */
export async function dashList(): Promise<DashboardListItem[]> {
  // After a reload the page may ask before the session has its member; without the wait the
  // request would go out with no member's id.
  if (!root.global.currentUser) await whenFirstData()
  const memberId = root.global.currentUser?.id ?? ''
  const query = { memberId, callBackUrl: useSysStore().domain, uri: 'system/dashboard' }
  // The service may answer null; callers read `length`, so they get an empty list.
  return ((await dashListApi(query)) as DashboardListItem[] | null) ?? []
}

/**
 * Takes the board's `dashboardIdR`, not its `id`.
 */
export const getBoard = (key: string): Promise<Board> =>
  http.get(`${SERVICE}/template`, { params: { dashboardIdR: key } })

/**
 * Called twice: first with the widget's name, then for each request with its parameters.
 * `loginWay({ id: '7' })` asks for `widget/loginWay` with `id=7`. The answer's type is only
 * declared here; nothing checks it at run time.
 */
const figures =
  <Query extends object, Answer>(name: string) =>
  (params: Query & { id: string }): Promise<Answer> =>
    http.get(`${SERVICE}/widget/${name}`, { params })
interface Ranked {
  type: number | string
  startMonth: number | string
  callBackUrl: string
}

/** `day` 0: by day, 1: by month. */
export const getLoginActivityStatus = figures<{ day: number }, BoardSlices['loginActivityStatus']>(
  'loginActivityStatus',
)
/** `type` 0: resources, 1: activities. */
export const getResourceConstruction = figures<{ type: number; fromTab: 1 }, BoardSlices['resourceConstruction']>(
  'resourceConstruction',
)
/** `type` 0 courses, 1 subjects, 2 exams, 3 classes. */
export const getPopularStudy = figures<{ type: number }, PopularItem[] | undefined>('popularStudy')
export const getOrgLoginRank = figures<
  Ranked,
  { payload?: { orgName: string; totalMemberNum?: number; totalVisitors?: number }[] }
>('orgLoginRank')
export const getLoginTerminal = figures<Omit<Ranked, 'type'>, { payload?: Terminals }>('loginTerminal')
export const getFansCourse = figures<Ranked, { payload?: { name: string; total: Figure; percentage?: number }[] }>(
  'fansCourse',
)
export const loginWay = figures<{ setting?: DashWidgetExtra }, ReadyChart | undefined>('loginWay')
export const loginTrend = figures<{ extraParam?: DashWidgetExtra }, ReadyChart | undefined>('loginTrend')
export const genseeCase = figures<{ type: number | string; setting?: DashWidgetExtra }, ReadyChart | undefined>(
  'genseeCase',
)
