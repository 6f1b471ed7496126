import { bus } from '@/common/bus'
import { confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { COINS, priceText } from '@/components/payment/amounts'
import { submitSubscribed } from '../article.api'

/** What the button says that subscribes. */
export const subscribeWord = (price = 0): string =>
  price ? t('mrl.article.price', { 1: priceText(price, COINS) }) : t('mrl.article.freeSubscribe')

/** Subscribes to a column, after a question where it costs something. Whoever shows its articles hears of it ("columnSubscribed"). */
export const useSubscribe = () =>
  useSubmit(async ({ columnId, subscriptionPrice }: { columnId?: string; subscriptionPrice?: number }) => {
    if (!columnId) return
    const question = {
      title: t('mrl.104565'),
      message: t('mrl.104566'),
      confirmButtonText: subscribeWord(subscriptionPrice),
    }
    if (subscriptionPrice && !(await confirmBox(question))) return
    try {
      await masked(() => submitSubscribed(columnId))
      toast(t('mrl.104568'))
      bus.emit('columnSubscribed', columnId)
    } catch (failure) {
      showFailure(failure)
    }
  })
