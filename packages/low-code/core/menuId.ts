const KEY = 'menuId'
const isNamed = (value: string | null | undefined): value is string =>
  Boolean(value) && value !== 'undefined' && value !== 'null'

/** A value of the address's queries, before and behind "#"; what doesn't decode counts as it stands. */
export function queryValue(name: string, address = location.href): string | undefined {
  for (const pair of address.split(/[?&#]/)) {
    const at = pair.indexOf('=')
    if (at < 0 || pair.slice(0, at) !== name) continue
    const value = pair.slice(at + 1)
    try {
      return decodeURIComponent(value.replace(/\+/g, ' '))
    } catch {
      return value
    }
  }
  return undefined
}

/** A test view of the designer changes nothing. */
export const isTestView = (): boolean => queryValue('permitEnable') === '0'

/** The menu that the page was opened from. */
export function getMenuId(): string {
  const named = queryValue(KEY)
  if (isNamed(named)) return named
  const kept = sessionStorage.getItem(KEY)
  return isNamed(kept) ? kept : ''
}
