/*
 * Routes of two forms that stand outside the home frame, having no `parent`; only the second sets
 * `auth: false`.
 */
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/homeFeedBack',
    name: 'home-feedback',
    meta: { title: 'mrl.feedback.title' },
    component: () => import('./HomeFeedBack.vue'),
  },
  {
    path: '/partyschool',
    name: 'partyschool',
    meta: { title: 'mrl.partyschool.title', auth: false },
    // The wrapper receives the promise of an import already under way.
    component: () => withSignInTexts(import('./RegistrationCaptchaForm.vue')),
  },
]
