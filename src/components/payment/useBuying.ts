import { promiseTimeout } from '@vueuse/core'
import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { PriceInfo, PriceOffer } from '@/contracts/payment'
import { CARD } from './amounts'

export interface Purchase {
  priceInfo: PriceInfo
  /** Where the member buys: "course", "subject", "class" or another form of the button. */
  buttonType: string
  goodsNum?: number
  nativeCallback?: () => void
}

/** How the pages of cards number what led to them. */
const SOURCES: Record<string, number> = { course: 1, subject: 2, class: 4 }
const LOCK = 2000

export const tellAgreement = (): void => toast(t('mrl.230910919117508608'), { position: 'middle', duration: 2000 })

/** What a tap on a way to buy does. For two seconds, or until the payment page is open, there is no second tap. */
export function useBuying(purchase: () => Purchase) {
  // Back closes the dialog while the order is still being made.
  const isGivenUp = useLeft()
  const { isSubmitting: isLocked, submit: pay } = useSubmit(async (offer: Partial<PriceOffer>) => {
    const { priceInfo, goodsNum, nativeCallback } = purchase()
    const { goodsId = '', goodsType = 2 } = priceInfo
    const order = { goodsId, goodsType, goodsNum, payType: offer.payType || undefined, nativeCallback, isGivenUp }
    const paying = dispatch('payOrder', order).catch((failure: { status?: number }) => {
      showFailure(failure)
      // Bought already, on another phone or with an answer that got lost: whoever asks for the price again learns it.
      if (failure.status === 422) nativeCallback?.()
    })
    await Promise.all([paying, promiseTimeout(LOCK)])
  })

  function buy(offer: Partial<PriceOffer>): void {
    const { priceInfo, buttonType } = purchase()
    if (offer.payType !== CARD) return void pay(offer)
    // A study map says 1 for a subject: the kind of the goods leads back to the right page.
    void openPage({
      path: `/knowledge-pay/vip-card/${priceInfo.goodsId}/${SOURCES[buttonType] ?? 1}`,
      query: { goodsType: priceInfo.goodsType },
    })
  }
  return { isLocked, buy }
}
