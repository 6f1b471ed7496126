/*
 * Maps the payment actions to dynamic imports, so a module is fetched only when its loader is
 * called.
 */
import type { ServedActions } from '@/common/dispatch'
import type {} from '@/contracts/payment'

const requests = () => import('./payment.api')
const orders = () => import('./payOrder')

export default {
  getGoodsPriceInfoUpgrade: requests,
  getGoodsPriceInfoGuest: requests,
  exchangeCoin: requests,
  catchOrderError: orders,
  payOrder: orders,
  payOrderWithOrderId: orders,
} satisfies ServedActions
