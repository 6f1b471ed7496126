/** A string, or a number: strings are matched so that digits inside them stay untouched. */
const TOKEN = /"[^"\\]*(?:\\[^][^"\\]*)*"|-?\d+(?:\.\d+)?(?:[eE][+-]?\d+)?/g
const LONG_INTEGER = /^-?\d{16,}$/
/** Looks for a long integer outside strings; a hit may be a false alarm, a miss is none. */
const MAY_HOLD_ONE = /(?:^|[:[,])\s*-?\d{16,}\s*(?:$|[,\]}])/

/**
 * Services write "null" for what they don't have. It arrives as undefined, so that defaults hold everywhere, and as an empty
 * list in the pages of lists. The keys stay: a record that is laid over an older one also takes back what is gone.
 */
function settle(value: unknown): void {
  if (typeof value !== 'object' || value === null) return
  if (Array.isArray(value)) return value.forEach(settle)
  const record = value as Record<string, unknown>
  for (const key in record)
    if (record[key] === null) record[key] = key === 'items' ? [] : undefined
    else settle(record[key])
}

/** The services send ids of 18 and 19 digits, some as numbers, which would lose their last digits: such integers arrive as text. */
export function parseJson<T = unknown>(text: string): T {
  const safe = MAY_HOLD_ONE.test(text)
    ? text.replace(TOKEN, (token) => (LONG_INTEGER.test(token) ? `"${token}"` : token))
    : text
  const value = JSON.parse(safe) as T
  if (/:\s*null\b/.test(text)) settle(value)
  return value
}
