/*
 * Declares the mall's entry pages: its index, the same index as a child of `home`, and the list of
 * one category. All three are kept alive.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * Shared by two routes, so both show the same component.
 */
const home = () => import('./IntegralMallIndex.vue')

export const routes: AreaRoute[] = [
  {
    path: '/integral-mall/index',
    name: 'integral-mall-index',
    meta: { title: 'mrl.107742', keepAlive: true },
    component: home,
  },
  {
    path: '/home/integralMall',
    name: 'home-integralMall',
    parent: 'home',
    meta: { title: 'mrl.107742', keepAlive: true, hasOwnHeader: true },
    component: home,
  },
  {
    path: '/integral-mall/list/:id/:name',
    name: 'integral-mall-list',
    meta: { title: 'mrl.107742', keepAlive: true },
    component: () => import('./IntegralMallList.vue'),
  },
]
