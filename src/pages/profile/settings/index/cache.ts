/** Parts of the names of what may be thrown away: it comes again by itself. */
const CACHED = ['cache_profile', 'skinPeeler']

/** Empties the cache and tells how many characters it held. */
export function emptyCache(): number {
  let size = 0
  for (const key of Object.keys(localStorage).filter((name) => CACHED.some((part) => name.includes(part)))) {
    size += localStorage.getItem(key)?.length ?? 0
    localStorage.removeItem(key)
  }
  return size
}
