import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/live/apply', name: 'live-apply', component: () => import('./LiveApply.vue') },
  // "quickstart" or "reserve"; with `id` in the query a live that stands is changed.
  { path: '/live/apply/:applyMethod', name: 'live-apply-page', component: () => import('./ApplyLiveMain.vue') },
  {
    path: '/live/manage',
    name: 'live-manage',
    meta: { keepAlive: true },
    component: () => import('./LiveManageList.vue'),
  },
  { path: '/live/share/:liveId', name: 'live-share', component: () => import('./ShareLive.vue') },
]
