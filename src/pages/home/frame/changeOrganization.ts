/*
 * Puts another home in front of the member, first in the store and then as the page. For a
 * branch's home inside the container, a signed-in member's organisation and id are dispatched
 * afterwards.
 */
import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'
import { root } from '@/common/root'
import { useSystemStore } from '@/common/stores/system/system.store'

/** Type 0 is an organisation's home, any other a branch's. */
export async function changeOrganization(home: { id: string; type: number; name?: string }): Promise<void> {
  const isOrganization = home.type === 0
  // The spread comes last, so '' stands only where `home` brings no name.
  if (home.type === 0 || home.type === 1) useSystemStore().SYSTEM_SET_ORGANIZATION_ID_SELECT({ name: '', ...home })
  await openPage({ name: isOrganization ? 'home-index' : 'business-home', query: { id: home.id } }, { replace: true })
  const member = root.global.currentUser
  if (isOrganization || !member || !hasContainer()) return
  await dispatch('onTagsWithAlias', member.rootOrganization?.id ?? '', member.id)
}
