/*
 * Lists the routes for orders, refunds, coins, cards, invoices and after-sale. Components load
 * through dynamic imports when their function is called. Lists carry keepAlive, and so does the
 * invoice application, which is left for other routes while it is being filled in; details and the
 * forms for titles and addresses don't.
 */
import { textsFor } from '@/common/i18n/i18n'
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/knowledge-operation/my-order',
    name: 'study-order',
    meta: { keepAlive: true },
    component: () => import('./orders/StudyOrders.vue'),
  },
  {
    path: '/knowledge-pay/order/:id',
    name: 'study-order-detail',
    component: () => import('./orders/StudyOrderDetail.vue'),
  },
  { path: '/knowledge-pay/refund/:id', name: 'apply-refund', component: () => import('./orders/ApplyForRefund.vue') },
  { path: '/knowledge-operation/my-coin', name: 'my-coin', component: () => import('./coins/MyCoin.vue') },
  {
    path: '/knowledge-pay/coin-list',
    name: 'coin-list',
    meta: { keepAlive: true },
    component: () => import('./coins/CoinList.vue'),
  },
  { path: '/knowledge-pay/coin-detail', name: 'coin-detail', component: () => import('./coins/CoinDetail.vue') },
  {
    path: '/knowledge-pay/vip-card/:id?/:sourceType?',
    name: 'vip-card',
    // Both parameters are optional, so the bare path opens this page too.
    component: () => import('./cards/VipCard.vue'),
  },
  {
    path: '/knowledge-pay/vip-equity/:cardId/:itemType',
    name: 'vip-equity',
    // Page and texts are requested side by side, and the route gets its component when both are
    // there. The last step picks the page out of the pair, since the route needs the module and
    // not an array. If either request fails, opening the route fails.
    component: () =>
      Promise.all([import('./cards/VipEquity.vue'), textsFor('/packages/engine')]).then(([page]) => page),
  },
  {
    path: '/knowledge-pay/my-invoice',
    name: 'my-invoice',
    meta: { keepAlive: true },
    component: () => import('./invoices/MyInvoice.vue'),
  },
  {
    path: '/knowledge-pay/invoice-detail/:id/:onlyView?',
    name: 'invoice-detail',
    // Matches with or without the last part, so the page has to cope with onlyView being absent.
    component: () => import('./invoices/InvoiceDetail.vue'),
  },
  // Kept while its title and address are chosen.
  {
    path: '/knowledge-pay/apply-invoice',
    name: 'apply-invoice',
    meta: { keepAlive: true },
    component: () => import('./invoices/ApplyInvoice.vue'),
  },
  {
    path: '/knowledge-pay/choose-invoice',
    name: 'choose-invoice',
    component: () => import('./invoices/ChooseInvoiceInfo.vue'),
  },
  {
    path: '/knowledge-pay/choose-receive',
    name: 'choose-receive',
    component: () => import('./invoices/ChooseReceiveInfo.vue'),
  },
  {
    path: '/knowledge-pay/write-invoice/:id?',
    name: 'write-invoice',
    // Matches without an id for a new title and with one for a title that is being edited. The
    // address route below follows the same pattern.
    component: () => import('./invoices/WriteInvoiceInfo.vue'),
  },
  {
    path: '/knowledge-pay/write-receive/:id?',
    name: 'write-receive',
    component: () => import('./invoices/WriteReceiveInfo.vue'),
  },
  {
    path: '/knowledge-pay/refund-invoice',
    name: 'refund-invoice',
    component: () => import('./invoices/RefundInvoice.vue'),
  },
  {
    path: '/knowledge-pay/my-after-sale',
    name: 'my-after-sale',
    meta: { keepAlive: true },
    component: () => import('./afterSale/MyAfterSale.vue'),
  },
]
