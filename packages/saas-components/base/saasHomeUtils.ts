import { numberWithUnit } from '@/common/format/numbers'
import { currentLanguage } from '@/common/i18n/i18n'

/** Large counts in 万, 千万 and 亿; other languages have no such words. */
export function formatCount(count?: number | string | null): number | string {
  const value = Number(count) || 0
  if (value >= 10_000 && !currentLanguage().startsWith('zh')) return numberWithUnit(value)
  if (value >= 100_000_000) return `${(value / 100_000_000).toFixed(1)}亿`
  if (value >= 10_000_000) return `${(value / 10_000_000).toFixed(1)}千万`
  return value >= 10_000 ? `${(value / 10_000).toFixed(1)}万` : value
}

// No page needs these yet.

/** A query value out of an address; null when it isn't there. */
export function getUrlQueryParam(name: string, address: string): string | null {
  const query = address.split('?')[1]
  const piece = query?.split('&').find((part) => part.startsWith(`${name}=`))
  return piece === undefined ? null : decodeURIComponent(piece.slice(name.length + 1))
}

const PARTNER_PATHS = [
  'resource-auth/third-party/h5',
  'resource-auth/third-party/sorvek',
  'content/resource-auth/sorvek',
]

/** Resources of partner platforms, which open in a web view of their own. */
export const isPartnerResourceLink = (address: string): boolean =>
  !address.includes('/discover/') && /https?:\/\//.test(address) && PARTNER_PATHS.some((path) => address.includes(path))
