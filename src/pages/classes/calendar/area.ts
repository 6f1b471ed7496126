import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/class/calendar/:id', name: 'classCalendar', meta: { title: 'mrl.104410', keepAlive: true }, component: () => import('./ClassCalendar.vue') },
  { path: '/class/sign/:id', name: 'sign', meta: { title: 'mrl.classes.signs', keepAlive: true }, component: () => import('./SignList.vue') },
]
