import { computed, onActivated } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { mayStand } from '@/common/request/sendOnce.api'
import { keepStored, readStored } from '@/common/stored'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import {
  getGoods,
  getIntegralInfo,
  getPickupStationList,
  type MallGoods,
  submitOrder,
  validateOrder,
} from '../shared/mall.api'
import { type OrderInfo, useIntegralMallStore } from '../shared/mall.store'
import { refusalText } from '../shared/refusalText'
import { useChosenAddress } from '../shared/useChosenAddress'
import { lackFor, makeOrder, mistakeIn } from './makeOrder'

/** The order that the page confirms: what it needs to know, and the one way to send it. */
export function useOrder(goodsId: string) {
  const mall = useIntegralMallStore()
  // Opened by a link, loaded anew or found again by Back: whatever else was being ordered has nothing to do with this.
  const begin = () => mall.orderInfo.goodsId === goodsId || mall.beginOrder(goodsId, 1)
  begin()
  onActivated(begin)
  const order = computed(() => mall.orderInfo)
  const change = (fields: Partial<OrderInfo>) => mall.SET_ORDER_INFO({ ...order.value, ...fields })
  const { findAddress } = useChosenAddress()

  async function findGoods(): Promise<MallGoods> {
    const shown = readStored<MallGoods | null>('cache_goods_detail', null, sessionStorage)
    return shown?.id === goodsId ? shown : getGoods(goodsId)
  }
  const { face, data, load } = useAnswer(
    async () => {
      const [goods, stations, points] = await Promise.all([
        findGoods(),
        getPickupStationList(),
        getIntegralInfo(),
        findAddress(),
        // Nothing that may get lost is left for after the payment: whoever reads "failed" there orders once more.
        import('./ImallOrderResult.vue'),
      ])
      return { goods, stations: stations ?? [], balance: points?.integral }
    },
    { isEmpty: ({ goods }) => !goods },
  )
  const total = computed(() => (data.value?.goods.integral ?? 0) * (Number(order.value.goodsNum) || 0))

  const isLeft = useLeft()
  /** Whatever is sent from this page is one order until it stands. */
  const form = {}
  const { isSubmitting, submit } = useSubmit(async () => {
    const { goods, stations, balance } = data.value!
    const mistake =
      mistakeIn(order.value) ||
      lackFor(order.value, { balance, price: goods.integral ?? 0, inventory: goods.inventory ?? 0 })
    if (mistake) return toast(t(mistake))
    // As it stands at the tap: whoever goes back may begin another one at once.
    const request = makeOrder(order.value, stations)
    try {
      const placed = await masked(async () => {
        // One that may stand has its points and pieces already.
        if (!mayStand(form)) await validateOrder({ orderItems: request.orderItems })
        return submitOrder(request, form)
      })
      keepStored('cache_order_data', { ...placed, notes: request.notes }, sessionStorage)
    } catch (failure) {
      return toast(refusalText(failure, 'mrl.104984'))
    }
    if (isLeft()) return toast(t('mrl.105167'))
    await openPage('/integral-mall/orderResult', { replace: true })
    mall.beginOrder('', 1)
  })

  return { order, change, face, data, load, total, isSubmitting, submit }
}
