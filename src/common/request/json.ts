/** A string, or a number: strings are matched so that digits inside them stay untouched. */
const TOKEN = /"[^"\\]*(?:\\[^][^"\\]*)*"|-?\d+(?:\.\d+)?(?:[eE][+-]?\d+)?/g
const LONG_INTEGER = /^-?\d{16,}$/
/** Looks for a long integer outside strings; a hit may be a false alarm, a miss is none. */
const MAY_HOLD_ONE = /(?:^|[:[,])\s*-?\d{16,}\s*(?:$|[,\]}])/

/** The services send ids of 18 and 19 digits, some as numbers, which would lose their last digits: such integers arrive as text. */
export function parseJson<T = unknown>(text: string): T {
  const safe = MAY_HOLD_ONE.test(text)
    ? text.replace(TOKEN, (token) => (LONG_INTEGER.test(token) ? `"${token}"` : token))
    : text
  return JSON.parse(safe) as T
}
