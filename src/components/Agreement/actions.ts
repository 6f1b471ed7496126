/*
 * Loads the opening code only when the action is called.
 */
import type { ServedActions } from '@/common/dispatch'
import { withSignInTexts } from '@/common/session/signIn/texts'

export default { openAgreement: () => withSignInTexts(import('./documents/openAgreement')) } satisfies ServedActions
