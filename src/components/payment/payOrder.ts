import { dispatch, type Actions } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { refusal } from '@/common/feedback/refusal'
import { t } from '@/common/i18n/i18n'
import { currentPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'
import { encrypt } from '@/common/platform/cipher'
import { isBrowser } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { whenFirstData, whenSettings } from '@/common/session/session'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PayType } from '@/contracts/payment'
import './ownTexts'
import { getCloudToken, getPreOrderNo } from './payment.api'

interface PayPage {
  /** A new order is shown before it is paid; one that exists is paid at once. */
  kind: 'mobile-pay' | 'mobile-payment'
  token: string
  orderId: string
  payType?: PayType
  referer?: string
  nativeCallback?: () => void
  isGivenUp?: () => boolean
}

/** An answer without what was asked for is no answer. */
function given(value: string | undefined): string {
  if (!value) throw refusal('mrl.pay.noOrder')
  return value
}

async function payAddress({ kind, token, orderId, payType, referer = location.href }: PayPage): Promise<string> {
  const [currentUser] = await Promise.all([
    root.global.currentUser ?? whenFirstData().then((data) => data.currentUser),
    whenSettings(),
  ])
  const companyId = currentUser?.rootOrganization?.id ?? ''
  // The payment site reads the fields in this order.
  const query =
    `token=${token}&orderId=${orderId}&companyId=${companyId}&referer=${encodeURIComponent(referer)}` +
    `&isApp=${isBrowser ? 0 : 1}&payType=${payType ?? ''}&purchaseType=0`
  const site = given(useSysStore().settingData.cloudPaySite)
  return `${site}/mrl-cloud-pay/#/${kind}?q=${encodeURIComponent(encrypt(query))}`
}

/** The container answers when the member comes back; a page that can't be opened fails at once. */
const OPENING = 500
async function openNative(url: string, whenBack?: () => void): Promise<void> {
  const visit = dispatch('callHandler', 'openWebView', { url, title: t('mrl.103494') })
  quietly(
    'back from the payment',
    visit.then(() => whenBack?.()),
  )
  await Promise.race([visit, new Promise((resolve) => setTimeout(resolve, OPENING))])
}

/** Whoever has left while the order was made isn't taken to the payment: it waits among their orders. */
async function openCloudPay(make: () => Promise<PayPage>): Promise<void> {
  const page = currentPage()
  const { url, nativeCallback, isGivenUp } = await masked(async () => {
    const payPage = await make()
    return { ...payPage, url: await payAddress(payPage) }
  })
  if (currentPage().path !== page.path || isGivenUp?.()) return
  if (hasContainer()) await openNative(url, nativeCallback)
  // The payment site leads back to the referer.
  else location.replace(url)
}

export const payOrder: Actions['payOrder'] = ({ goodsId, goodsType, goodsNum, payType, ...more }) =>
  openCloudPay(async () => {
    const [{ token }, { orderNo }] = await Promise.all([
      getCloudToken(),
      getPreOrderNo(goodsId, goodsType, goodsNum, payType),
    ])
    return { kind: 'mobile-pay', token: given(token), orderId: given(orderNo), payType, ...more }
  })

export const payOrderWithOrderId: Actions['payOrderWithOrderId'] = ({ orderId, ...more }) =>
  openCloudPay(async () => ({
    kind: 'mobile-payment',
    token: (await getCloudToken()).token ?? '',
    orderId,
    ...more,
  }))

export const catchOrderError: Actions['catchOrderError'] = async (failure) => showFailure(failure)
