/*
 * Maps the paths under `/center/teacher` to the pages on which class teachers handle notices,
 * lotteries, lives, votes and the figures of their panel. The components come in through dynamic
 * imports, so a page's code is fetched when its route is needed and not with the table. Titles are
 * text keys rather than texts. Two of the figures share one page and differ only in the props that
 * their routes hand over.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * Named once because two routes use it: both load the same page, and `kind` in their `props` tells
 * it which rate is meant.
 */
const rates = () => import('./figures/ClassRates.vue')

export const routes: AreaRoute[] = [
  {
    path: '/center/teacher/notices',
    name: 'noticeList',
    meta: { title: 'mrl.teacher.notices', keepAlive: true },
    component: () => import('./notices/TeacherNoticeList.vue'),
  },
  {
    path: '/center/teacher/notice/edit',
    name: 'addNotice',
    meta: { title: 'mrl.102397' },
    component: () => import('./notices/AddNotice.vue'),
  },
  {
    path: '/center/teacher/notice',
    name: 'noticeDetails',
    meta: { title: 'mrl.teacher.notice' },
    component: () => import('./notices/NoticeDetails.vue'),
  },
  {
    path: '/center/teacher/draws',
    name: 'drawList',
    meta: { title: 'mrl.teacher.draws', keepAlive: true },
    component: () => import('./draws/DrawList.vue'),
  },
  {
    path: '/center/teacher/draw/edit',
    name: 'editDraw',
    meta: { title: 'mrl.teacher.newDraw' },
    // A new lottery and a saved one share this path. For a saved one the query carries `id` and
    // `status`, as in `?id=7&status=1`.
    component: () => import('./draws/EditDraw.vue'),
  },
  {
    path: '/center/teacher/draw/winners',
    name: 'classDrawDetails',
    meta: { title: 'mrl.teacher.winners', keepAlive: true },
    component: () => import('./draws/ClassDrawDetails.vue'),
  },
  {
    path: '/center/teacher/draw/winner',
    name: 'drawPersonalDetails',
    meta: { title: 'mrl.teacher.winners' },
    // Differs from the path of `classDrawDetails` by a single letter and has the same title key: a
    // link that loses its `s` still resolves, but to the other page.
    component: () => import('./draws/DrawPersonalDetails.vue'),
  },
  {
    path: '/center/teacher/lives',
    name: 'liveList',
    meta: { title: 'mrl.teacher.lives', keepAlive: true },
    component: () => import('./ClassLiveList.vue'),
  },
  {
    path: '/center/teacher/votes',
    name: 'voteList',
    meta: { title: 'mrl.teacher.votes', keepAlive: true },
    component: () => import('./ClassVoteList.vue'),
  },

  // Behind the figures of the panel, whose settings name them.
  {
    path: '/center/teacher/profile',
    name: 'ClassProfile',
    meta: { title: 'mrl.teacher.classes' },
    component: () => import('./figures/ClassProfile.vue'),
  },
  {
    path: '/center/teacher/students',
    name: 'StudentSituation',
    meta: { title: 'mrl.teacher.students' },
    component: () => import('./figures/StudentSituation.vue'),
  },
  {
    path: '/center/teacher/join-rate',
    name: 'ClassJoinrate',
    meta: { title: 'mrl.teacher.joined' },
    component: rates,
    props: { kind: 'join' },
  },
  {
    path: '/center/teacher/graduate-rate',
    name: 'ClassGraduateDetail',
    meta: { title: 'mrl.teacher.graduated' },
    component: rates,
    props: { kind: 'graduate' },
  },
]
