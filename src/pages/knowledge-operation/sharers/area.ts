/*
 * Lists the routes of the sharer pages. Each page is imported by a function, so its code is loaded
 * only when that function is called. Titles are message keys, not text.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/sharer-apply',
    name: 'sharer-apply',
    meta: { title: 'mrl.257660110359367680' },
    component: () => import('./SharerApply.vue'),
  },
  {
    path: '/sharer-intro',
    name: 'sharer-intro',
    meta: { title: 'mrl.257662955309633536' },
    component: () => import('./SharerIntro.vue'),
  },
  {
    path: '/sharer-center',
    name: 'sharer-center',
    meta: { title: 'mrl.353683504833368064', keepAlive: true },
    // Marked `keepAlive`, as is the detail page; the other routes leave the mark out.
    component: () => import('./SharerCenter.vue'),
  },
  {
    path: '/sharer-edit/:id',
    name: 'sharer-edit',
    meta: { title: 'mrl.203132' },
    component: () => import('./SharerEdit.vue'),
  },
  {
    path: '/sharer-detail',
    name: 'sharer-detail',
    meta: { title: 'mrl.104541', keepAlive: true },
    component: () => import('./SharerDetail.vue'),
  },
  {
    path: '/sharer-info/:id',
    name: 'sharer-info',
    meta: { title: 'mrl.104541' },
    // Shares its title with the detail page, but takes the id from the path.
    component: () => import('./SharerInfoPage.vue'),
  },
]
