import { root } from '@/common/root'
import { cachedFirstData } from '@/common/session/session'
import type { CurrentUser } from '@/common/identity/session.types'

/** Who is signed in. An app that starts without a network knows it from its last start. */
export const currentMember = (): CurrentUser | undefined => root.global.currentUser ?? cachedFirstData()?.currentUser
