import { useSystemStore } from '@/common/stores/system/system.store'
import { requestIdentity } from './session.api'

/** Brings the member's roles and profile into the `system` store. */
export async function getIdentity(): Promise<void> {
  const { identity = {}, names = [], member } = await requestIdentity()
  useSystemStore().SET_IDENTITY(identity, names.join(' 丨 '))
  useSystemStore().SET_USER_INFO(member)
}

/** For pages that go by the member's roles: asks only while they aren't known. */
export const whenIdentity = async (): Promise<void> => {
  if (!Object.keys(useSystemStore().identity).length) await getIdentity()
}
