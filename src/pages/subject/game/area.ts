import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/study/subject/game/:id', name: 'subject-detail-game', meta: { title: 'mrl.105075', keepAlive: true }, component: () => import('./SubjectGame.vue') },
]
