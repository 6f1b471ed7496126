import { currentLanguage } from '@/common/i18n/i18n'
import { onSessionChange } from '@/common/identity/forget'
import { cachedFirstData } from '@/common/identity/localUser'
import { keepStored, readStored } from '@/common/stored'

/**
 * What the home last showed, by part ("frame", "sections"…): drawn first at the next start, then brought up to date.
 * It belongs to one member and one language, and goes with the session.
 */
const KEY = 'lastHome'
const owner = () => `${cachedFirstData()?.currentUser?.id ?? ''} ${currentLanguage()}`

onSessionChange(() => localStorage.removeItem(KEY))

interface Kept {
  owner: string
  parts: Record<string, unknown>
}

function read(): Kept {
  const kept = readStored<Kept | undefined>(KEY, undefined)
  return kept?.owner === owner() ? kept : { owner: owner(), parts: {} }
}

export const keptHome = <T>(part: string): T | undefined => read().parts[part] as T | undefined

export function keepHome(part: string, value: unknown): void {
  const { owner, parts } = read()
  // In a full storage the next start waits for the server.
  keepStored(KEY, { owner, parts: { ...parts, [part]: value } })
}
