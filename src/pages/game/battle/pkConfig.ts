import { getPkIntegralApi } from '@/common/api/system.api'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { onSessionChange } from '@/common/identity/forget'
import { t } from '@/common/i18n/i18n'
import { getToken } from '@/common/platform/token'
import { codeOf, isRefused } from '@/common/request/failure'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { getCompetitionDetailApi, getRecordEnterApi } from './battle.api'
import type { PkCompetitionDetail, PkPointsRule } from './battle.types'
import { type PkHandler, pkSocket } from './pkSocket'

/** Competitions in these states admit nobody. */
const REFUSALS: Readonly<Record<number, string>> = {
  0: 'mrl.1065576',
  4: 'mrl.285659435286794240',
  5: 'mrl.285659490450280448',
  6: 'mrl.1065576',
}
const IS_GONE = 39101

export interface PkConfig {
  /** false: admits nobody now. */
  pkConfigDetails: PkCompetitionDetail | false
  integralArr: PkPointsRule[]
}

/** What the pages of one battle share, so that all of them play by the same rules. */
let kept: { gameId: string; detail: PkCompetitionDetail; rules: PkPointsRule[] } | undefined
export const clearConfigData = (): void => void (kept = undefined)
onSessionChange(clearConfigData)

/** The competition and its points. Says why the member can't come in. A failure is never kept; one that is no refusal is the caller's to tell. */
export async function checkPkStore(gameId: string, checksStatus = false): Promise<PkConfig> {
  if (kept?.gameId !== gameId) {
    try {
      const [detail, points] = await masked(() =>
        Promise.all([getCompetitionDetailApi(gameId), getPkIntegralApi('exam_competition')]),
      )
      const rules = points ?? []
      const refusal = checksStatus && REFUSALS[Number(detail.status ?? -1)]
      if (refusal) {
        toast(t(refusal))
        return { pkConfigDetails: false, integralArr: rules }
      }
      kept = { gameId, detail, rules }
    } catch (failure) {
      if (isRefused(failure))
        toast(t(codeOf(failure) === IS_GONE ? 'mrl.1067928' : 'mrl.1065576'), { position: 'middle' })
      throw failure
    }
  }
  return { pkConfigDetails: kept!.detail, integralArr: kept!.rules }
}

/** The other side has come in: it must hear when the member leaves. */
export const getRecordEnter = async (recordId: string): Promise<boolean> =>
  Boolean((await getRecordEnterApi(recordId))?.status)

/** Opens the line where there is none; from now on `handler` gets what comes. */
export function checkWs(handler: PkHandler): void {
  if (!pkSocket.isConnect()) {
    const token = getToken(useLoginStore().authorization) ?? ''
    // The service reads the member's token there; the address must never be written to a log.
    pkSocket.connect(`${useSysStore().domain}/exam?${new URLSearchParams({ token })}`)
  }
  pkSocket.bind(handler)
}
