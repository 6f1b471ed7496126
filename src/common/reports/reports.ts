import { onSessionChange } from '@/common/identity/forget'
import { getLocalUserInfo } from '@/common/identity/localUser'
import type { LocalUserInfo } from '@/common/identity/session.types'
import { modeCodes, registerInfo, type UserActionPoint } from './points'
import { sendPoint } from './reports.api'

export type { UserActionPoint } from './points'

function formOf(
  {
    action_type,
    business_type,
    itemid = '',
    rec_requestid = '',
    scene_type,
    keyword = '',
    action_detail = '',
  }: UserActionPoint,
  imei: string,
) {
  const form = {
    itemId: itemid,
    actionType: action_type,
    recRequestId: rec_requestid,
    keyword,
    actionDetail: action_detail,
    imei,
    sceneType: rec_requestid ? scene_type : modeCodes.indexOf(business_type),
  }
  if (business_type !== 'course' || action_type !== 'play') return form
  const { play_time, play_integrity } = JSON.parse(action_detail) as { play_time?: number; play_integrity?: number }
  return { ...form, play_time, play_integrity }
}

/** Tells what members do. It never disturbs a page: what isn't allowed or fails is dropped. */
export const pointReporter = {
  pointSwitch: true,
  userInfo: undefined as LocalUserInfo | undefined,
  /** The device's id. */
  imei: '',

  initInfo(): void {
    this.userInfo = getLocalUserInfo()
    this.imei = this.userInfo?.system ?? ''
  },

  baseNetRequest(point: UserActionPoint): Promise<unknown> | undefined {
    if (!this.userInfo || !this.pointSwitch || !registerInfo[point.business_type]?.includes(point.action_type))
      return undefined
    try {
      return sendPoint(formOf(point, this.imei)).catch((failure: unknown) => console.warn('point', failure))
    } catch (error) {
      console.warn('point error', error)
      return undefined
    }
  },
}
// A guest must not be reported as the member who has left.
onSessionChange(() => Object.assign(pointReporter, { userInfo: undefined, imei: '' }))

/** The home frame calls it at every mount; nothing is reported before. */
export const initPointUtisInfo = (): void => pointReporter.initInfo()
export const basePointNetRequest = (point: UserActionPoint): Promise<unknown> | undefined =>
  pointReporter.baseNetRequest(point)

const ofArticles = (action_type: string, itemid: string) =>
  basePointNetRequest({ action_type, business_type: 'knowledge-operation', scene_type: 'knowledge-operation', itemid })
export const rewardApiBuryPoint = ({ rewardAccountId }: { rewardAccountId: string }) =>
  ofArticles('gift', rewardAccountId)
export const praiseAndUninterestedApiBuryPoint = ({
  buryPointPraised,
  businessId,
}: {
  buryPointPraised: boolean
  businessId: string
}) => ofArticles(buryPointPraised ? 'like' : 'unlike', businessId)
export const attentionAndCollectApiBuryPoint = ({
  attentionFlag,
  businessId,
}: {
  attentionFlag: boolean
  businessId: string
}) => (attentionFlag ? ofArticles('follow', businessId) : undefined)
export const viewBuryPoint = ({ id }: { id: string }) => ofArticles('view', id)
