import type { ServedActions } from '@/common/dispatch'

const signOn = () => import('./signIn/messengers')

export default {
  logout: () => import('./session'),
  commonLoginConfig: signOn,
  checkoutUserLoginNew: signOn,
  getOauthConfig: signOn,
} satisfies ServedActions
