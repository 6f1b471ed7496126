/*
 * Routes the community twice through one loader: alone with `keepAlive`, and under `home` without
 * it.
 */
import type { AreaRoute } from '@/contracts/route'

const component = () => import('./AskIndex.vue')

export const routes: AreaRoute[] = [
  { path: '/ask', name: 'ask', meta: { title: 'mrl.ask.community', keepAlive: true }, component },
  { path: '/home/ask', name: 'home-ask', parent: 'home', meta: { title: 'mrl.ask.community' }, component },
]
