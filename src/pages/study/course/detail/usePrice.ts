/*
 * Decides between studying, trying and paying, and writes the result to the page's `state` and the
 * study store. Plain pages and a closed pay switch are free without a request; otherwise the price
 * action's `tipStatus` decides.
 */
import { ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { whenRules } from '@/common/session/session'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { courseGoods } from '@/components/payment/courseGoods'
import type { CoursePage } from './coursePage'

const NOTHING_TO_PAY = 1

/** Whether the member may study the course, or has to buy it first. */
export function usePrice({ state, params, courseId, isOpenPreview, isPlain }: CoursePage) {
  const isKnown = ref(false)

  /** Only an answer lets the member study. Rejects when there is none. */
  async function refreshPriceInfo(goodsId?: string): Promise<void> {
    // The pay switch comes from the rules, so it is read only once they are in.
    await whenRules()
    const { trialId, pricedId } = courseGoods(courseId, params.value)
    let isFree = isPlain || !useSysStore().payConfigIsOpen
    if (!isFree) {
      const { tipStatus } = await dispatch(isOpenPreview ? 'getGoodsPriceInfoGuest' : 'getGoodsPriceInfoUpgrade', {
        id: goodsId ?? pricedId,
      })
      isFree = tipStatus === NOTHING_TO_PAY
    }
    // With `isCoursePreview` 'true', status 5 gives `canTry` true and `canPlay` false; status 1
    // gives the reverse.
    state.canTry = !isFree && String(params.value.isCoursePreview) === 'true'
    useStudyStore().storeTrialWatchInfo({ businessId: trialId, isCanPreview: state.canTry })
    state.canPlay = isFree
    // A rejected request never gets here, so the flags keep their earlier values.
    isKnown.value = true
  }
  return { isKnown: () => isKnown.value, refreshPriceInfo }
}
