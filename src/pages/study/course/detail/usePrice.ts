import { dispatch } from '@/common/dispatch'
import { whenRules } from '@/common/session/session'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { CoursePage } from './coursePage'

const LEARNING_PACKAGE = 8
const OF_SUBJECTS = [5, 6]
const NOTHING_TO_PAY = 1

/** Whether the member may study the course, or has to buy it first. */
export function usePrice({ state, params, courseId, subjectId, isOpenPreview, isPlain }: CoursePage) {
  let isKnown = false

  function goodsOf(): { trialId: string; pricedId: string } {
    const { classId, sourceId, type } = params.value
    const kind = Number(type)
    const trialId = classId && !subjectId && kind !== LEARNING_PACKAGE ? classId : courseId
    return { trialId, pricedId: subjectId && sourceId && OF_SUBJECTS.includes(kind) ? sourceId : trialId }
  }

  /** Only an answer lets the member study. Rejects when there is none. */
  async function refreshPriceInfo(goodsId?: string): Promise<void> {
    await whenRules()
    const { trialId, pricedId } = goodsOf()
    let isFree = isPlain || !useSysStore().payConfigIsOpen
    if (!isFree) {
      const { tipStatus } = await dispatch(isOpenPreview ? 'getGoodsPriceInfoGuest' : 'getGoodsPriceInfoUpgrade', {
        id: goodsId ?? pricedId,
      })
      isFree = tipStatus === NOTHING_TO_PAY
    }
    useStudyStore().storeTrialWatchInfo({
      businessId: trialId,
      isCanPreview: !isFree && String(params.value.isCoursePreview) === 'true',
    })
    state.canPlay = isFree
    isKnown = true
  }
  return { isKnown: () => isKnown, refreshPriceInfo }
}
