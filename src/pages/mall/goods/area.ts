/*
 * Declares the pages for one item of the mall, its details and its comments; both take the `:id`
 * from the path.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/integral-mall/detail/:id',
    name: 'integral-mall-detail',
    meta: { title: 'mrl.mall.about' },
    component: () => import('./IntegralMallDetail.vue'),
  },
  {
    path: '/integral-mall/comments/:id',
    name: 'integral-mall-comments',
    meta: { title: 'mrl.mall.comments' },
    component: () => import('./GoodsComments.vue'),
  },
]
