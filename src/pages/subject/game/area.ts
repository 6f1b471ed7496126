import type { AreaRoute } from '@/contracts/route'

/** Guests come here from the subjects that are shown to them. */
export const routes: AreaRoute[] = [
  {
    path: '/study/subject/game/:id',
    name: 'subject-detail-game',
    meta: { title: 'mrl.105075', keepAlive: true, auth: false },
    component: () => import('./SubjectGame.vue'),
  },
]
