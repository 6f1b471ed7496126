import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { DirectorRecord, TeamStudyRow } from '@/contracts/centers'
import type { StudentTaskItem } from '@/contracts/engine'
import { asks } from '../../engine/api/asks.api'
import { evaluateIdsApi } from '../../engine/api/training.api'

const MINUTES = 60
const kept =
  <T>(path: string, minutes: number) =>
  (params?: object): Promise<T> =>
    http.get(servicePath(path), {
      params,
      cacheConfig: { isStorage: 'mrlStore', isCache: true, isExpires: minutes * MINUTES },
    })

/** The signed-in member, as the centre shows them. */
export interface CentreMember extends Omit<DirectorRecord, 'memberDetail'> {
  memberDetail?: Record<string, unknown> & { headPortraitPath?: string }
  integralGrade?: { cover?: string; gradeName?: string } | null
}
export const studentInfoApi = asks<CentreMember>('human/center')
export const getUserInfo = (): Promise<DirectorRecord> => studentInfoApi()

export interface CentreTask extends StudentTaskItem {
  /** 1: to be finished. */
  status?: number
  /** Kind 9: the questionnaire behind the class activity. */
  toBusinessId?: string
}
const EVALUATION = 9

/** The tasks stand also where the activities behind the evaluations can't be had. */
export async function getTaskApi(params: { size?: number; page: number; type: string }): Promise<CentreTask[]> {
  const tasks = (await http.get<CentreTask[] | null>(servicePath('human/task/findAppTaskByMonth'), { params })) ?? []
  const ids = tasks.flatMap(({ businessType, businessId }) => (businessType === EVALUATION ? businessId : []))
  if (!ids.length) return tasks
  try {
    const records = (await evaluateIdsApi({ ids: ids.join() })) as
      | { classActivity?: NonNullable<StudentTaskItem['classActivity']> }[]
      | null
    return tasks.map((task) => {
      const classActivity = records?.find((record) => record.classActivity?.id === task.businessId)?.classActivity
      return classActivity ? { ...task, toBusinessId: classActivity.businessId, classActivity } : task
    })
  } catch (failure) {
    console.warn('activities of the evaluations', failure)
    return tasks
  }
}

/** What a member of the team has finished. */
export interface CompletionRecord {
  id: string
  completeTime?: number
  memberName: string
  businessType: number
  name: string
}
export const taskComplateRecordApi = kept<ListPage<CompletionRecord>>('human/task-complete-record', 180)

export interface TeamRankRow {
  id: string
  name: string
  headPortraitPath?: string
  dataTotal: number
}

/** `memberIds`: JSON text of a list. */
export const getPositionIdsApi = asks<{ id: string; majoyPosition?: { name?: string } | null }[] | null>(
  'human/member/getPositionByMemberId',
)
export { getTodoTaskCount as getCounts } from '@/common/api/home.api'
export const getVipCardInfo = kept<ListPage<unknown>>('knowledge-operation/vip/find-my-vip-cards', 5)

export interface TeamStudyQuery {
  page: number
  pageSize: number
  name?: string
  department?: string
  sort?: number
  type?: number
}
/** Its `options` are for `getPositionStatusApi`, as they came. */
export const getTeamStudyList = (
  params: TeamStudyQuery,
): Promise<ListPage<TeamStudyRow> & { options?: { memberPositions?: string } }> =>
  http.get(servicePath('human/task/find-new-my-team-member-record'), { params })
/** By member id: the supervisor may see that member's position study. */
export const getPositionStatusApi = (params: { memberPositions?: string }): Promise<Record<string, boolean | number>> =>
  http.get(servicePath('course-study/position/front/members-study-progress-status'), { params })

// The service offers these, too; no page asks for them yet.
export const teamHourRankApi = asks<ListPage<TeamRankRow>>('human/member-superior/course-hour-rank')
export const teamCreditRankApi = asks<ListPage<TeamRankRow>>('human/member-superior/credit-rank')
export const vipCardInfo = asks('knowledge-operation/vip/front')
