/*
 * Declares the login route, which loads its page on demand through withSignInTexts and is marked
 * standsAlone.
 */
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/login',
    name: 'login',
    meta: { title: 'mrl.login.title', auth: false },
    standsAlone: true,
    component: () => withSignInTexts(import('./index/SysLogin.vue')),
  },
]
