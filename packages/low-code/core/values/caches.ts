import type { PageVariable } from '@/contracts/lowCode'
import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'

const storageOf = ({ type }: Pick<PageVariable, 'type'>): Storage | undefined =>
  type === 'Storage' ? localStorage : type === 'session' ? sessionStorage : undefined

function readCookie(name: string): string | null {
  const found = document.cookie.split('; ').find((pair) => pair.startsWith(`${encodeURIComponent(name)}=`))
  if (found === undefined) return null
  const value = found.slice(found.indexOf('=') + 1)
  try {
    return decodeURIComponent(value)
  } catch {
    return value // The host writes its own cookies as they are.
  }
}

/** Who has written which entry: the next member on the phone finds nothing of it. */
const WRITERS = 'lowCodeCacheWriters'
const writers = () => readStored<Record<string, string>>(WRITERS, {})

/** A cache entry of a page stands in the browser under its name; null where nothing does. */
export function readCache(entry: PageVariable): string | null {
  const writer = writers()[entry.name]
  if (writer && writer !== memberId()) return null
  return entry.type === 'cookie' ? readCookie(entry.name) : (storageOf(entry)?.getItem(entry.name) ?? null)
}

export function writeCache(entry: PageVariable, value: unknown): void {
  const text = typeof value === 'string' ? value : JSON.stringify(value ?? '')
  const storage = storageOf(entry)
  keepStored(WRITERS, { ...writers(), [entry.name]: memberId() })
  if (storage) keepStored(entry.name, text, storage)
  else if (entry.type === 'cookie')
    document.cookie = `${encodeURIComponent(entry.name)}=${encodeURIComponent(text)}; path=/; samesite=lax`
}
