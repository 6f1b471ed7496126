import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { cachedFirstData } from './localUser'
import { tokenForms } from './tokenForms'

/** Under whose name the phone keeps what is typed and sent. Right after a sign-in, before the member's record is there, only the token tells. */
export const memberId = (): string =>
  root.global.currentUser?.id ??
  // A borrowed sign-in isn't the one that the phone keeps.
  (useLoginStore().isBorrowed ? '' : (tokenForms.read()?.userid ?? cachedFirstData()?.currentUser?.id ?? ''))
