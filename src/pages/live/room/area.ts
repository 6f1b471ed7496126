import type { AreaRoute } from '@/contracts/route'

const page = () => import('./LiveRoomPage.vue')
const meta = { title: 'mrl.105059' }

export const routes: AreaRoute[] = [
  { path: '/activity/gensee/:id', name: 'activity-gensee', meta, props: { service: 'gensee' }, component: page },
  { path: '/activity/vhall-live/:id', name: 'activity-vhall-live', meta, props: { service: 'vhall' }, component: page },
  // An ended live: the same page, which then shows what the live was about and its replays.
  {
    path: '/activity/live-error/:status',
    name: 'activity-live-error',
    meta,
    component: () => import('./VhallLiveErrorPage.vue'),
  },
  {
    path: '/activity/live-introduce/:id',
    name: 'activity-live-introduce',
    meta,
    props: { service: 'vhall' },
    component: page,
  },
]
