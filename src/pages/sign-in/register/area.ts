/*
 * Declares /register as a guest page, loaded on demand together with the sign-in texts.
 */
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/register',
    name: 'register',
    meta: { title: 'mrl.register.title', auth: false },
    component: () => withSignInTexts(import('./SysRegister.vue')),
  },
]
