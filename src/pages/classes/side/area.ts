/*
 * Lists the routes of the pages beside a class's home. Each component sits behind an import
 * function, so its code loads when the route is first visited and not with this list.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * Shared by two routes, inside and outside; the page is the same, only the route's name differs.
 */
const info = () => import('./ClassInformation.vue')

/**
 * Names matter beyond navigation: isFromOutside recognises "outInfo" by its first three letters,
 * so a new name must keep them.
 */
export const routes: AreaRoute[] = [
  { path: '/class/info/:id', name: 'info', meta: { title: 'mrl.classes.info' }, component: info },
  { path: '/outInfo/:id', name: 'outInfo', meta: { title: 'mrl.classes.info' }, component: info },
  {
    path: '/class/classBook/:id',
    name: 'classBook',
    meta: { title: 'mrl.104411', keepAlive: true },
    component: () => import('./ClassBook.vue'),
  },
  {
    path: '/class/file/:id',
    name: 'classFile',
    meta: { title: 'mrl.104468' },
    component: () => import('./ClassFile.vue'),
  },
  {
    path: '/class/rankinglist/:id/:rankingRule?',
    name: 'rankinglist',
    meta: { title: 'mrl.105088', keepAlive: true },
    // The rule may be left out of the path: /class/rankinglist/7 matches as well.
    component: () => import('./ProfileTrainRankingList.vue'),
  },
  {
    path: '/class/classAlbum/:id',
    name: 'classAlbum',
    meta: { title: 'mrl.104419' },
    component: () => import('./ClassAlbum.vue'),
  },
  {
    path: '/class/photo',
    name: 'classPhoto',
    meta: { title: 'mrl.104419' },
    component: () => import('./ClassPhoto.vue'),
  },
  {
    path: '/class/noticeList/:id',
    name: 'noticeList1',
    meta: { title: 'mrl.104472' },
    component: () => import('./ClassNoticeList.vue'),
  },
  {
    path: '/class/discuss/:id',
    name: 'classDiscuss',
    meta: { title: 'mrl.105131' },
    component: () => import('./ClassDiscussion.vue'),
  },
]
