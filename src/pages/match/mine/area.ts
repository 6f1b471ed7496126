/*
 * Maps the addresses of a member's own competition pages to their components, each loaded by a
 * dynamic import when its route is first opened.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * Shared by `/match/my-join` and `/profile/myworks`: two addresses with names of their own, one
 * page.
 */
const myJoin = () => import('./AppMicMyJoinPage.vue')
/**
 * The pattern in its path admits just `zan` and `vote` as `kind`; another word doesn't match this
 * route.
 */
const operated = () => import('./AppMicMyOperatePage.vue')

export const routes: AreaRoute[] = [
  {
    path: '/match/my-join',
    name: 'match-my-join',
    meta: { title: 'mrl.295767583993499648', keepAlive: true },
    component: myJoin,
  },
  {
    path: '/match/my-join-work/:id',
    name: 'match-my-join-work',
    meta: { title: 'mrl.295767200697028608', keepAlive: true },
    // Here `id` is that of a competition, not of a work.
    component: () => import('./AppMicJoinWorkPage.vue'),
  },
  {
    path: '/match/my-works/:id',
    name: 'match-my-works',
    meta: { title: 'mrl.295767200697028608', keepAlive: true },
    component: () => import('./MatchMyWorksList.vue'),
  },
  {
    path: '/match/match-my/:kind(zan|vote)',
    name: 'match-my',
    meta: { title: 'mrl.295768645538287616', keepAlive: true },
    component: operated,
  },
  {
    path: '/profile/match',
    name: 'profile-match',
    meta: { title: 'com.my.contest' },
    component: () => import('./ProfileMyMatchMenu.vue'),
  },
  {
    path: '/profile/myworks',
    name: 'profile-myworks',
    meta: { title: 'mrl.295767583993499648', keepAlive: true },
    component: myJoin,
  },
]
