/*
 * Lists the lecturer's pages: dashboard details, online lessons, schedule, teaching hours and the
 * profile with its editor. Each page is given as a function that imports it, and those of the
 * dashboard and the schedule pass through `withBlockTexts`.
 */
import type { AreaRoute } from '@/contracts/route'
import { withBlockTexts } from '../shared/withBlockTexts'

/**
 * Shared by two routes. Only the first has `:title` and `:type` in its path, so the page must also
 * manage without these params.
 */
const dashboard = withBlockTexts(() => import('./CenterLecturerDashboardDetail.vue'))

export const routes: AreaRoute[] = [
  {
    path: '/center/lecturer/dashboard-detail/:title/:type',
    name: 'CenterLecturerDashboardDetail',
    meta: { keepAlive: true },
    component: dashboard,
  },
  {
    path: '/center/lecturer/online/:id',
    name: 'CenterLecturerOnline',
    meta: { title: 'mrl.centre.online', keepAlive: true },
    component: () => import('./CenterLecturerOnline.vue'),
  },
  {
    path: '/center/lecturer/schedule',
    name: 'CenterLecturerSchedule',
    meta: { keepAlive: true },
    component: withBlockTexts(() => import('./CenterLecturerSchedule.vue')),
  },
  // The entry "teaching hours" of the homes.
  {
    path: '/center/course/teach-hour',
    name: 'teach-hour',
    meta: { title: 'mrl.lecturer.teachHour', keepAlive: true },
    component: dashboard,
  },
  {
    path: '/profile/lecturer',
    name: 'profile-lecturer',
    meta: { title: 'mrl.lecturer.profile', keepAlive: true },
    component: () => import('./profile/ProfileLecturerPage.vue'),
  },
  {
    path: '/profile/lecturerEdit/:id/:type',
    name: 'profile-lecturerEdit',
    meta: { title: 'mrl.105070' },
    // The only route here without `keepAlive`.
    component: () => import('./profile/ProfileLecturerMyLecturerEdit.vue'),
  },
]
