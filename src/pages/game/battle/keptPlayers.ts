/*
 * Keeps the two players of a battle and the type of its match in storage, so that another page can
 * pick them up. The players are stored with the record id, and reading them back takes that same
 * id.
 */
import { root } from '@/common/root'
import { keepStored, readStored } from '@/common/stored'
import type { PkPlayer, PkPlayers } from './battle.types'

const PLAYERS = 'pkUserInfo'
const MATCH = 'pkMatchType'
/** The other side left while the member answered. */
export const LEFT = '4'

/** 1 with a friend, 2 with anybody. */
export type BattleKind = 1 | 2
interface Kept extends PkPlayers {
  recordId: string
  kind: BattleKind
}

export function ownPlayer(): PkPlayer {
  // With no current user the three fields are undefined.
  const { id, fullName, name, headPortraitPath } = root.global.currentUser ?? {}
  return { id, fullName: fullName ?? name, headPortraitPath: headPortraitPath as string | undefined }
}

export const keepPlayers = (players: Kept): void => void keepStored(PLAYERS, players)
export function keptPlayers(recordId: string): Kept | undefined {
  const kept = readStored<Kept | undefined>(PLAYERS, undefined)
  // Players kept for another record count as none, so a leftover entry can't turn up in this
  // battle.
  return kept?.recordId === recordId ? kept : undefined
}

export const keepMatchType = (type: number | string): void => void keepStored(MATCH, String(type))
export const matchType = (): string | null => localStorage.getItem(MATCH)

export function clearStorage(): void {
  localStorage.removeItem(PLAYERS)
  localStorage.removeItem(MATCH)
}
