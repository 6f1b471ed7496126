import { currentLanguage } from '@/common/i18n/i18n'
import { onSessionChange } from '@/common/identity/forget'
import { cachedFirstData } from '@/common/identity/localUser'

/**
 * What the home last showed, by part ("frame", "sections"…): drawn first at the next start, then brought up to date.
 * It belongs to one member and one language, and goes with the session.
 */
const KEY = 'lastHome'
const owner = () => `${cachedFirstData()?.currentUser?.id ?? ''} ${currentLanguage()}`

onSessionChange(() => localStorage.removeItem(KEY))

interface Kept { owner: string; parts: Record<string, unknown> }

function read(): Kept {
  try {
    const kept = JSON.parse(localStorage.getItem(KEY) ?? 'null') as Kept | null
    if (kept?.owner === owner()) return kept
  } catch (error) {
    console.warn('last home', error)
  }
  return { owner: owner(), parts: {} }
}

export const keptHome = <T>(part: string): T | undefined => read().parts[part] as T | undefined

export function keepHome(part: string, value: unknown): void {
  const { owner, parts } = read()
  try {
    localStorage.setItem(KEY, JSON.stringify({ owner, parts: { ...parts, [part]: value } }))
  } catch (error) {
    console.warn('last home', error) // The storage is full: the next start waits for the server.
  }
}
