/*
 * Declares the order page and the page of its result. The result's path has no id: useOrder leaves
 * the placed order in sessionStorage before opening it.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/integral-mall/order/:id',
    name: 'integral-mall-order',
    // Kept while the member chooses an address.
    meta: { title: 'mrl.mall.order', keepAlive: true },
    component: () => import('./IntegralMallOrder.vue'),
  },
  {
    path: '/integral-mall/orderResult',
    name: 'integral-mall-orderResult',
    meta: { title: 'mrl.105167' },
    component: () => import('./ImallOrderResult.vue'),
  },
]
