/*
 * Maps the calendar, the sign-in list and the sign-in state page to their paths. The calendar and
 * the list each have a second, `out` path with the same component and meta. The state page serves
 * both `state` and `leave`, which differ only in path, name and title.
 */
import type { AreaRoute } from '@/contracts/route'

const calendar = () => import('./ClassCalendar.vue')
const signs = () => import('./SignList.vue')
const state = () => import('./SignStatePage.vue')

export const routes: AreaRoute[] = [
  {
    path: '/class/calendar/:id',
    name: 'classCalendar',
    meta: { title: 'mrl.104410', keepAlive: true },
    component: calendar,
  },
  {
    path: '/outCalendar/:id',
    name: 'outCalendar',
    meta: { title: 'mrl.104410', keepAlive: true },
    component: calendar,
  },
  { path: '/class/sign/:id', name: 'sign', meta: { title: 'mrl.classes.signs', keepAlive: true }, component: signs },
  { path: '/outSign/:id', name: 'outSign', meta: { title: 'mrl.classes.signs', keepAlive: true }, component: signs },
  { path: '/class/sign/:id/state/:signId', name: 'signState', meta: { title: 'mrl.203130' }, component: state },
  { path: '/class/sign/:id/leave/:signId', name: 'askLeave', meta: { title: 'mrl.104417' }, component: state },
]
