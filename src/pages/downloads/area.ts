/*
 * Routes of the download list and the offline page, whose components are imported by function and
 * so stay out of the first load.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/download',
    name: 'profile-download',
    meta: { title: 'mrl.myDownloads', keepAlive: true },
    component: () => import('./download/ProfileDownload.vue'),
  },
  {
    path: '/profile/offline',
    name: 'profile-offline',
    meta: { title: 'mrl.download.offline' },
    component: () => import('./offline/OfflinePage.vue'),
  },
]
