/** A typed address in full, if it is one of a web page: anything else, such as a script, is not to be followed. */
export function webAddress(typed: string): string | undefined {
  try {
    const { protocol, href } = new URL(typed, location.href)
    return /^https?:$/.test(protocol) ? href : undefined
  } catch {
    return undefined // No address at all.
  }
}
