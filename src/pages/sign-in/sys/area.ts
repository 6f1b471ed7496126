/*
 * Declares the pages around signing in: passwords, confirmations, waiting, errors and agreements.
 * Some load through withSignInTexts, the others directly. Those with auth false are for guests
 * too; resetPass, pcLoginConfirm and the two jumpOut routes don't set it.
 */
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'
import type { AreaRoute } from '@/contracts/route'

/**
 * Shared by the separate page and the one inside home.
 */
const jumpOut = () => import('./errors/SysJumpOut.vue')

export const routes: AreaRoute[] = [
  {
    path: '/getpass',
    name: 'getpass',
    meta: { title: 'mrl.101618', auth: false },
    component: () => withSignInTexts(import('./getpass/SysGetPass.vue')),
  },
  {
    path: '/resetPass',
    name: 'resetPass',
    meta: { title: 'mrl.resetPass.title' },
    // getPswUpdateWindow opens this route by its name, so the two have to change together.
    component: () => withSignInTexts(import('./resetPass/SysResetPass.vue')),
  },
  {
    path: '/pcLoginConfirm',
    name: 'pcLoginConfirm',
    meta: { title: 'mrl.1065718' },
    component: () => import('./pcLogin/PcLoginConfirm.vue'),
  },
  {
    path: '/authorizedLogin',
    name: 'authorizedLogin',
    meta: { auth: false },
    component: () => withSignInTexts(import('./authorized/AuthorizedLogin.vue')),
  },
  {
    path: '/flowLimitRetry',
    name: 'flowLimitRetry',
    meta: { title: 'mrl.105057', auth: false },
    // waitForRoom opens this route by name and knows it by its path, so that it doesn't wait for
    // the waiting page itself.
    component: () => import('./errors/FlowLimitRetry.vue'),
  },
  { path: '/errorPage', name: 'errorPage', meta: { auth: false }, component: () => import('./errors/ErrorPage.vue') },
  { path: '/sysJumpOut', name: 'sysJumpOut', component: jumpOut },
  {
    path: 'jumpOut',
    name: 'home-jumpOut',
    parent: 'home',
    meta: { keepAlive: true, hasOwnHeader: true },
    component: jumpOut,
  },
  {
    path: '/agreement/:type?',
    name: 'agreement',
    meta: { auth: false },
    component: () => withSignInTexts(import('./agreement/SysTypeParamPage.vue')),
  },
]
