/*
 * Declares the routes of the mall's notice list, of a single notice and of the announcements. Each
 * page is imported when its route needs it, and only the notice list asks to be kept alive.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/integral-mall/noticeList',
    name: 'integral-mall-noticeList',
    meta: { title: 'mrl.105005', keepAlive: true },
    component: () => import('./IntegralNoticeList.vue'),
  },
  {
    path: '/integral-mall/noticeDetails/:id',
    name: 'integral-mall-noticeDetails',
    meta: { title: 'mrl.105006' },
    component: () => import('./IntegralNoticeDetail.vue'),
  },
  {
    path: '/profile/notice',
    name: 'profile-notice',
    meta: { title: 'mrl.menu.name.34' },
    component: () => import('./AnnouncementList.vue'),
  },
]
