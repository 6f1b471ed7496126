/*
 * Maps action names of the sign-in to dynamic imports, so their modules load on demand; three
 * names share one module.
 */
import type { ServedActions } from '@/common/dispatch'
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'

const signOn = () => import('./service/signIn.api')

export default {
  openAgreement: () => withSignInTexts(import('./documents/openAgreement')),
  commonLoginConfig: signOn,
  checkoutUserLoginNew: signOn,
  getOauthConfig: signOn,
} satisfies ServedActions
