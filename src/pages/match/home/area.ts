/*
 * Leads three addresses to one page loaded on demand; the last names 'home' as its parent and does
 * without `keepAlive`.
 */
import type { AreaRoute } from '@/contracts/route'

const component = () => import('./MatchIndex.vue')

export const routes: AreaRoute[] = [
  { path: '/match/index', name: 'match-index', meta: { title: 'mrl.125011', keepAlive: true }, component },
  { path: '/profile/matchlist', name: 'profile-matchlist', meta: { title: 'mrl.104926', keepAlive: true }, component },
  { path: '/home/match/index', name: 'home-match', parent: 'home', meta: { title: 'mrl.125011' }, component },
]
