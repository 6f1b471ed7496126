/*
 * Declares the `/getpass` route, marked `auth: false`, whose page loads through the sign-in texts.
 */
import { withSignInTexts } from '@/common/session/signIn/texts'
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/getpass', name: 'getpass', meta: { title: 'mrl.101618', auth: false }, component: () => withSignInTexts(import('./getpass/SysGetPass.vue')) },
]
