/*
 * Declares three guest pages around the start of the app, each loaded on demand. Only the guide is
 * loaded through withSignInTexts.
 */
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/prestart', name: 'prestart', meta: { auth: false }, component: () => import('./SysStartJump.vue') },
  {
    path: '/startAD',
    name: 'startAD',
    meta: { auth: false, hideSafeArea: true },
    component: () => import('./StartAD.vue'),
  },
  { path: '/guide', name: 'guide', meta: { auth: false }, component: () => withSignInTexts(import('./SysGuide.vue')) },
]
