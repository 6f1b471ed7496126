import { root } from '@/common/root'
import { convertShareUrlURL } from '@/common/settings/shareLinks'
import { settings } from '@/common/settings/site'

/** Another member's app reads the page from it, wherever the link itself leads. */
export const invitationLink = (gameId: string, recordId: string): string =>
  new URL(convertShareUrlURL(`#/game/waitingGame/1/${gameId}/${recordId}/challenger/link`), location.href).href

const BATTLE = 18
/** What the poster's code holds: the landing page for scanned codes finds the battle by it. */
export function invitationCode(gameId: string, recordId: string): string {
  const query = new URLSearchParams({
    businessType: String(BATTLE),
    gameId,
    recordId,
    organization: root.global.currentUser?.rootOrganization?.id ?? '',
  })
  return `${settings().global.hostName}/app/wechat/#/qrScan?${query}`
}
