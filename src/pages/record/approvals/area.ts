/*
 * Declares the routes to the member's approvals, to a single one and to the approvers. The detail
 * takes its id from the path, and the first route alone asks to be kept alive.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/myApproval',
    name: 'profile-myApproval',
    meta: { title: 'mrl.102677', keepAlive: true },
    component: () => import('./ProfileMyApproval.vue'),
  },
  {
    path: '/profile/myApproval/detail/:id',
    name: 'profile-myApproval-detail',
    meta: { title: 'mrl.record.approval' },
    component: () => import('./ProfileApprovalDetail.vue'),
  },
  {
    path: '/profile/approvalList',
    name: 'profile-approvalList',
    meta: { title: 'mrl.record.approvers' },
    component: () => import('./ProfileApprovalList.vue'),
  },
]
