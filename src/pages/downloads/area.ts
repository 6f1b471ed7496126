import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/download',
    name: 'profile-download',
    meta: { title: 'mrl.download.title', keepAlive: true },
    component: () => import('./download/DownloadPage.vue'),
  },
  {
    path: '/profile/offline',
    name: 'profile-offline',
    meta: { title: 'mrl.download.offline' },
    component: () => import('./offline/OfflinePage.vue'),
  },
]
