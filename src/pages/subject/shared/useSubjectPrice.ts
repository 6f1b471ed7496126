import { computed, shallowRef } from 'vue'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { whenRules } from '@/common/session/session'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PriceInfo } from '@/contracts/payment'

const SUBJECT = 2
const NOTHING_TO_PAY = 1

/** Whether the subject must be bought first. Only an answer lets the member study. */
export function useSubjectPrice(id: string, isOpenPreview: boolean) {
  /** Nothing until the service has told. */
  const checkVipCourse = shallowRef<PriceInfo>()
  const needPay = computed(
    () => checkVipCourse.value !== undefined && checkVipCourse.value.tipStatus !== NOTHING_TO_PAY,
  )

  /** Also after a purchase. Rejects without an answer. */
  async function priceCheck(): Promise<void> {
    await whenRules()
    if (!useSysStore().payConfigIsOpen) return void (checkVipCourse.value = { tipStatus: NOTHING_TO_PAY })
    checkVipCourse.value = await dispatch(isOpenPreview ? 'getGoodsPriceInfoGuest' : 'getGoodsPriceInfoUpgrade', {
      id,
      businessType: SUBJECT,
    })
  }

  // Marks of trials go as soon as it is bought.
  bus.on('goodsPaid', (goodsId) => goodsId === id && quietly('price', priceCheck()))

  /** Asked again where there was no answer, and where it said that the member must pay: they may have done so meanwhile. */
  async function owes(): Promise<boolean> {
    if (!checkVipCourse.value || needPay.value) await priceCheck()
    return needPay.value
  }
  return { checkVipCourse, needPay, priceCheck, owes }
}
export type SubjectPrice = ReturnType<typeof useSubjectPrice>
