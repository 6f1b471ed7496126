import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSystemStore, type Identity, type UserProfile } from '@/common/stores/system/system.store'

interface IdentityAnswer {
  identity: Identity
  /** What the roles are called. */
  names?: string[]
  member: UserProfile
}

/** Brings the member's roles and profile into the `system` store. */
export async function getIdentity(): Promise<void> {
  const asker = useLoginStore().authorization
  const { identity, names = [], member } = await http.get<IdentityAnswer>(servicePath('human/member/identity'))
  // Somebody else may have signed in meanwhile.
  if (asker !== useLoginStore().authorization) return
  useSystemStore().SET_IDENTITY(identity, names.join(' 丨 '))
  useSystemStore().SET_USER_INFO(member)
}
