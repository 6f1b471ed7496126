import { computed, onActivated, reactive, watch } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { serverDay } from '@/common/clock'
import { useDraft } from '@/common/draft/useDraft'
import { confirmBox, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { memberId } from '@/common/identity/memberId'
import { openPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { randomId } from '@/common/randomId'
import { isRefused, isUnread } from '@/common/request/failure'
import { useLoginStore } from '@/common/stores/login/login.store'
import { keepStored, readStored } from '@/common/stored'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import {
  getGoods,
  getIntegralInfo,
  getPickupStationList,
  type MallGoods,
  type PlacedOrder,
  submitOrder,
  validateOrder,
} from '../shared/mall.api'
import { type OrderInfo, useIntegralMallStore } from '../shared/mall.store'
import { refusalText } from '../shared/refusalText'
import { useChosenAddress } from '../shared/useChosenAddress'
import { lackFor, makeOrder, mistakeIn, orderItemsOf } from './makeOrder'

/** The order that the page confirms: what it needs to know, and the one way to send it. */
export function useOrder(goodsId: string) {
  const mall = useIntegralMallStore()
  // Opened by a link, loaded anew or found again by Back: whatever else was being ordered has nothing to do with this.
  const begin = () => mall.orderInfo.goodsId === goodsId || mall.beginOrder(goodsId, 1)
  begin()
  onActivated(begin)
  const order = computed(() => mall.orderInfo)
  const change = (fields: Partial<OrderInfo>) => mall.SET_ORDER_INFO({ ...order.value, ...fields })
  const hasLeft = useLeft()
  /** The order that stands: whoever taps again because its page got lost orders nothing more. */
  let placed: PlacedOrder | undefined

  /** The order that got no answer today: it may stand already, also for whoever signs in again or starts the app anew. */
  const member = memberId()
  const key = `mallOrder_${member}_unanswered`
  const last = readStored(key, { id: '', day: '' })
  let unanswered = last.day === serverDay() ? last.id : ''
  function noteUnanswered(id: string): void {
    unanswered = id
    keepStored(key, { id, day: serverDay() })
  }

  /** The end of a sign-in empties the store: what is being ordered lies on the phone until its member is back. */
  const held = reactive<{ order?: OrderInfo; requestId?: string }>({})
  const heldDraft = useDraft('mallOrder', goodsId, 0, held)
  const login = useLoginStore()
  watch(
    () => login.isLogin,
    (isLogin) => {
      if (isLogin || placed || order.value.goodsId !== goodsId) return
      Object.assign(held, { order: order.value, requestId })
      heldDraft.keep()
    },
    { flush: 'sync' },
  )
  // An address that was chosen since stays, and the one of then may read otherwise by now.
  const heldAddress = held.order?.curSelAddress?.id
  if (held.order) change({ ...held.order, curSelAddress: order.value.curSelAddress })
  /** Whatever is sent from this page is one order; what got no answer before the sign-in ended is still the same. */
  let requestId = held.requestId === unanswered ? unanswered : randomId()
  Object.assign(held, { order: undefined, requestId: undefined })
  const { findAddress } = useChosenAddress()

  let isStale = false
  async function findGoods(): Promise<MallGoods> {
    const shown = readStored<MallGoods | null>('cache_goods_detail', null, sessionStorage)
    return shown?.id === goodsId && !isStale ? shown : getGoods(goodsId)
  }
  const { face, data, load } = useAnswer(
    async () => {
      const [goods, stations, points] = await Promise.all([
        findGoods(),
        getPickupStationList(),
        getIntegralInfo(),
        findAddress(heldAddress),
      ])
      return { goods, stations: stations ?? [], balance: points?.integral }
    },
    { isEmpty: ({ goods }) => !goods },
  )
  const total = computed(() => (data.value?.goods.integral ?? 0) * (Number(order.value.goodsNum) || 0))

  async function showResult(): Promise<void> {
    // Whoever went back meanwhile stays where they are; the next member on this phone finds nothing of it.
    if (hasLeft()) return toast(t('mrl.105167'))
    keepStored('cache_order_data', { ...placed, notes: order.value.goodsNotes }, sessionStorage)
    try {
      await openPage('/integral-mall/orderResult', { replace: true })
      mall.beginOrder('', 1)
      // The page may be kept for another visit, which is another order.
      placed = undefined
      requestId = randomId()
    } catch (failure) {
      console.warn('order result', failure)
      toast(t('mrl.105167'))
    }
  }
  async function fail(failure: unknown): Promise<void> {
    // The next one on this phone has ordered nothing.
    if (member !== memberId()) return
    // Only from this page the same order goes out once more.
    toast(refusalText(failure, hasLeft() ? 'mrl.mall.noResult' : 'mrl.104984'))
    if (!isRefused(failure) || hasLeft()) return
    // Points or pieces have changed since the page opened.
    isStale = true
    await load()
  }

  const { isSubmitting, submit } = useSubmit(async () => {
    if (placed) return showResult()
    const { goods, stations, balance } = data.value!
    const mistake = mistakeIn(order.value)
    if (mistake) return toast(t(mistake))
    const request = makeOrder(order.value, stations)
    // What was sent before may have been paid already: only the service knows what is left for it, also if it was changed.
    const before = unanswered
    const isAgain = before === requestId
    const lack = lackFor(order.value, { balance, price: goods.integral ?? 0, inventory: goods.inventory ?? 0 })
    if (lack && !isAgain) return toast(t(lack))
    if (before && !isAgain && !(await confirmBox({ message: t('mrl.mall.maybeOrdered') }))) return
    let isSent = false
    try {
      // From the tap on: whoever goes back at once and opens the page again is asked before a second order.
      noteUnanswered(requestId)
      placed = await masked(async () => {
        if (!isAgain) await validateOrder({ orderItems: orderItemsOf(order.value) })
        isSent = true
        return submitOrder(request, requestId)
      })
      noteUnanswered('')
      // The sign-in may have run out while it was on its way.
      heldDraft.clear()
    } catch (failure) {
      // Of this nothing stands, but maybe of what was sent before.
      if (!isSent || isRefused(failure) || isUnread(failure)) noteUnanswered(before)
      return fail(failure)
    }
    await showResult()
  })

  return { order, change, face, data, load, total, isSubmitting, submit }
}
