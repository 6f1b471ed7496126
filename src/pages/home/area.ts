import type { AreaRoute } from '@/contracts/route'
import { routes as firstRoutes } from './firstRoutes'

const branchPage = () => import('./business/BranchList.vue')

/** The frame, and what belongs to it; the home's tabs are records with `parent: 'home'`. */
export const routes: AreaRoute[] = [
  ...firstRoutes,
  // It asks the tenant itself whom it lets in, and its footer then tells the other pages.
  {
    path: '/business-home',
    name: 'business-home',
    parent: 'home',
    meta: { title: 'mrl.101945', keepAlive: true, auth: false },
    component: () => import('./business/BusinessHome.vue'),
  },
  { path: '/qrScan', name: 'qrScan', meta: { auth: false }, component: () => import('./qrScan/QrScan.vue') },
  {
    path: '/branch-list/:branchId/:pageId',
    name: 'branch-list',
    meta: { keepAlive: true, auth: false, guests: 'named' },
    component: branchPage,
  },
  {
    path: '/home/branch-list/:branchId/:pageId',
    name: 'home-branch-list',
    parent: 'home',
    meta: { keepAlive: true, guests: 'named', hasOwnHeader: true },
    component: branchPage,
  },
  {
    path: '/home/more/:type/:id',
    name: 'home-more-type',
    meta: { guests: 'page', keepAlive: true },
    component: () => import('./more/HomeMoreType.vue'),
  },
  {
    path: '/newAndHotList',
    name: 'newAndHotList',
    meta: { keepAlive: true, guests: 'page' },
    component: () => import('./lists/NewAndHotList.vue'),
  },
  {
    path: '/branchShowMore',
    name: 'BranchSHowMore',
    meta: { keepAlive: true, guests: 'page' },
    component: () => import('./lists/BranchShowMore.vue'),
  },
]
