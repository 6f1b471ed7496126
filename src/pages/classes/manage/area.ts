/*
 * Lists the routes for managing classes, with addresses that start with `/profile/train/`. Each
 * page is a dynamic import, so its code is fetched when the route is first opened. Titles are
 * either message keys or plain words, and some routes give none.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/train/classes',
    name: 'ClassList',
    meta: { title: 'mrl.classes.managed', keepAlive: true },
    component: () => import('./ClassList.vue'),
  },
  {
    path: '/profile/train/class/:classId',
    name: 'classDetailsNew',
    meta: { keepAlive: true },
    // The meta above has no title, so the route itself can't tell what to call this page.
    component: () => import('./ClassDetailsNew.vue'),
  },
  {
    path: '/profile/train/preview/:id',
    name: 'classDetailPreview',
    meta: { title: 'mrl.classes.home' },
    component: () => import('./ClassDetailPreivew.vue'),
  },
  {
    path: '/profile/train/sign/:classId',
    name: 'profile-sign',
    meta: { title: '考勤管理', keepAlive: true },
    component: () => import('./ClassSignManage.vue'),
  },
  {
    path: '/profile/train/signDetail/:id/:classId',
    name: 'profile-sign-Detail',
    meta: { title: '签到名称' },
    // Both parameters are required: an address with only one of them doesn't match this route.
    component: () => import('./ProfileSignDetail.vue'),
  },
  {
    path: '/profile/train/signReport/:classId',
    name: 'profile-sign-Report',
    meta: { title: '签到名称' },
    component: () => import('./ProfileSignReport.vue'),
  },
  {
    path: '/profile/train/leave/:id',
    name: 'profile-train-leave',
    meta: { title: '待审核名单', keepAlive: true },
    component: () => import('./ProfileLeave.vue'),
  },
  {
    path: '/profile/train/leaveUpdate/:id',
    name: 'profile-train-leaveUpdate',
    meta: { title: '请假审批' },
    component: () => import('./ProfileLeaveUpdate.vue'),
  },
  {
    path: '/profile/train/trainees/:classId',
    name: 'profile-trainees',
    meta: { keepAlive: true },
    // The children below have relative paths, so `phonebook` answers to
    // `/profile/train/trainees/:classId/phonebook` and shares the `classId` of this page, which
    // has to hold a router view for them.
    component: () => import('./ProfileTrainees.vue'),
    children: [
      {
        path: 'phonebook',
        name: 'profile-trainees-phonebook-new',
        meta: { title: 'mrl.203111', titleKey: 0, keepAlive: true },
        component: () => import('./ProfilePhonebook.vue'),
      },
      {
        path: 'groups',
        name: 'profile-trainees-group-new',
        meta: { title: 'mrl.203112', titleKey: 1, keepAlive: true },
        component: () => import('./ProfileTraineeGroups.vue'),
      },
      {
        path: 'report',
        name: 'profile-trainees-report-new',
        meta: { title: 'mrl.203113', titleKey: 2, keepAlive: true },
        // `titleKey` runs 0, 1, 2 in the order of the children; a child put in between has to keep
        // these numbers distinct.
        component: () => import('./ProfileReport.vue'),
      },
    ],
  },
  {
    path: '/profile/train/traineesDetail',
    name: 'profile-trainees-detail',
    meta: { title: 'mrl.213525768918142976' },
    // The path names no trainee, so whatever tells which one is meant has to reach the page in
    // another way than by a path parameter.
    component: () => import('./ProfileTraineesDetail.vue'),
  },
  {
    path: '/profile/train/groupList/:id/:title/:classId',
    name: 'profile-trainees-groupList',
    meta: { title: 'mrl.213525714387996672', keepAlive: true },
    // The title is a segment of the path. An address put together by hand has to encode it, since
    // a slash within it would make one segment too many and the route wouldn't match.
    component: () => import('./ProfileTraineesGroupList.vue'),
  },
  {
    path: '/profile/train/enlists/:classId',
    name: 'profile-enlists',
    meta: { title: '报名情况', keepAlive: true },
    component: () => import('./ProfileEnlists.vue'),
  },
  {
    path: '/profile/train/enlistInfo',
    name: 'profile-enlistInfo',
    meta: { title: 'mrl.213525669034987520' },
    // As with the details of a trainee, the path has no parameter for the record.
    component: () => import('./ProfileEnlistInfo.vue'),
  },
]
