/*
 * Declares the routes of the message area; each page is imported only when its route is opened,
 * and the two lists carry keepAlive while the details do not.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/message',
    name: 'message',
    meta: { title: 'mrl.messages.title', keepAlive: true },
    component: () => import('./center/HomeMessage.vue'),
  },
  {
    path: '/message/details/:id',
    name: 'message-details-id',
    meta: { title: 'mrl.101875' },
    component: () => import('./details/HomeMessageDetails.vue'),
  },
  {
    path: '/message/agency',
    name: 'message-agency',
    meta: { title: 'mrl.messages.todos', keepAlive: true },
    component: () => import('./agency/HomeAgency.vue'),
  },
]
