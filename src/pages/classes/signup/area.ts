/*
 * Holds the sign-up form's route, which before_goto_class opens by name.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/class/signup/:id', name: 'signup', component: () => import('./SignupPage.vue') },
]
