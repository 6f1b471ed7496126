/*
 * Two study routes, each importing its page component only when it is first needed, and both
 * marked as not kept alive.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/study/audio-pdf',
    name: 'study-audio-pdf',
    meta: { keepAlive: false },
    component: () => import('./AudioSlides.vue'),
  },
  {
    path: '/study/audio-screen',
    name: 'AudioSceen',
    meta: { keepAlive: false },
    component: () => import('./AudioSceen.vue'),
  },
]
