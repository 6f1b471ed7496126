import type { PageVariable } from '@/contracts/lowCode'
import { keepStored } from '@/common/stored'

const storageOf = ({ type }: Pick<PageVariable, 'type'>): Storage | undefined =>
  type === 'Storage' ? localStorage : type === 'session' ? sessionStorage : undefined

function readCookie(name: string): string | null {
  const found = document.cookie.split('; ').find((pair) => pair.startsWith(`${encodeURIComponent(name)}=`))
  return found === undefined ? null : decodeURIComponent(found.slice(found.indexOf('=') + 1))
}

/** A cache entry of a page stands in the browser under its name; null where nothing does. */
export const readCache = (entry: PageVariable): string | null =>
  entry.type === 'cookie' ? readCookie(entry.name) : (storageOf(entry)?.getItem(entry.name) ?? null)

export function writeCache(entry: PageVariable, value: unknown): void {
  const text = typeof value === 'string' ? value : JSON.stringify(value ?? '')
  const storage = storageOf(entry)
  if (storage) keepStored(entry.name, text, storage)
  else if (entry.type === 'cookie')
    document.cookie = `${encodeURIComponent(entry.name)}=${encodeURIComponent(text)}; path=/; samesite=lax`
}
