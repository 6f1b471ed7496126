/**
 * What a JSON text holds; a damaged or empty one, or "null", counts as `fallback`: others write these texts too. Where it may
 * hold long ids as numbers, `parseJson` reads it.
 */
export function readText<T>(text: unknown, fallback: T, parse: (text: string) => unknown = JSON.parse): T {
  if (typeof text !== 'string' || !text) return fallback
  try {
    return (parse(text) as T | null) ?? fallback
  } catch {
    return fallback
  }
}

/** The same for an entry of the phone's storage. */
export const readStored = <T>(key: string, fallback: T, storage: Storage = localStorage): T =>
  readText(storage.getItem(key), fallback)

/** False when the storage is full or closed: the app goes on without what it would have kept. */
export function keepStored(key: string, value: unknown, storage: Storage = localStorage): boolean {
  try {
    storage.setItem(key, typeof value === 'string' ? value : JSON.stringify(value))
    return true
  } catch (error) {
    console.warn('storage', key, error)
    return false
  }
}
