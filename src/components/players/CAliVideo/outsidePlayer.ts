import { loadLink, loadScript } from '@/common/platform/pageResources'
import { isHttpsUrl } from '@/common/platform/platform'
import { edition } from '@/common/settings/site'
import type { OutsideOptions, WebPlayer } from './webPlayer.types'

/** Setting `outsidePlayer` of the edition. Version 2.23.0 is the one that this was written for. */
interface OutsidePlayerSetting {
  /** Addresses with https, and the digest of each file ("sha384-…"). */
  script?: string
  scriptIntegrity?: string
  skin?: string
  skinIntegrity?: string
}

type Constructor = new (options: OutsideOptions, whenReady: (player: WebPlayer) => void) => WebPlayer
const constructorOnPage = () => (window as { Aliplayer?: Constructor }).Aliplayer
const LOOK_EVERY = 300
const LOOKS = 20

const setting = () => edition<OutsidePlayerSetting>('outsidePlayer', {})
/** Code from elsewhere runs only when its digest is known. */
export const hasOutsidePlayer = (): boolean => isHttpsUrl(setting().script) && Boolean(setting().scriptIntegrity)

/** The constructor of the outside player, for editions that name one; nothing: play with our own. It is loaded once. */
export async function loadOutsidePlayer(): Promise<Constructor | undefined> {
  if (!hasOutsidePlayer()) return undefined
  if (constructorOnPage()) return constructorOnPage()
  const { script = '', scriptIntegrity, skin, skinIntegrity } = setting()
  try {
    if (isHttpsUrl(skin) && skinIntegrity) await loadLink({ id: 'qnVideoCss', src: skin!, integrity: skinIntegrity })
    await loadScript({ id: 'qnVideoJs', src: script, integrity: scriptIntegrity })
    for (let look = 0; look < LOOKS && !constructorOnPage(); look++)
      await new Promise((resolve) => setTimeout(resolve, LOOK_EVERY))
  } catch (error) {
    console.warn('outside player', error)
  }
  return constructorOnPage()
}
