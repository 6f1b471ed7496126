/*
 * Ties the vote addresses to their pages, each loaded only when its route is first visited. The
 * two list routes share one component and are marked `keepAlive`; the routes for a single vote and
 * for the form are not.
 */
import type { AreaRoute } from '@/contracts/route'

const list = () => import('./ClassVotes.vue')

export const routes: AreaRoute[] = [
  { path: '/class/list/:id', name: 'classList', meta: { title: 'mrl.104357', keepAlive: true }, component: list },
  { path: '/profile/list/:id', name: 'voteManage', meta: { title: 'mrl.103055', keepAlive: true }, component: list },
  {
    path: '/class/vote/:id',
    name: 'class-vote',
    meta: { title: 'mrl.104357' },
    component: () => import('./ClassVotePage.vue'),
  },
  {
    path: '/profile/initiateVote/:type/:id',
    name: 'initiateVote',
    meta: { title: 'mrl.103037' },
    component: () => import('./InitiateVote.vue'),
  },
  {
    path: '/profile/voteDetail/:id',
    name: 'voteDetailTeach',
    meta: { title: 'mrl.103056' },
    component: () => import('./VoteDetailTeach.vue'),
  },
]
