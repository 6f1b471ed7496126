import { t } from '@/common/i18n/i18n'
import { readText } from '@/common/stored'
import { type Area, areas, areasOfType } from './areas'
import type { Switches } from './switches'

/** Names of the tabs by area. */
export type SearchTitleParams = Record<string, string>

export interface Tab extends Area {
  name: string
}

/** The area whose results are shown first; none where the search was opened for several. */
export function ownAreaOf(type: string): string | undefined {
  const [own, ...others] = areasOfType(type)
  return others.length ? undefined : areas.find(({ key }) => key === own)?.key
}

/** The tabs of a search: those that whoever opened it has named, else those of its type. A damaged record counts as none. */
export function tabsOf(type: string, titleParams: string | undefined, switches: Switches): Tab[] {
  const found = readText<unknown>(titleParams, {})
  const titles = (found && typeof found === 'object' ? found : {}) as SearchTitleParams
  const own = areasOfType(type)
  const named = areas.some(({ key }) => titles[key])
    ? areas.filter(({ key }) => titles[key])
    : areas.filter(({ key }) => own.includes(key) || (type === 'all' && key !== 'article'))
  // Whoever searches one list alone has come from there: that needs no switch.
  return named
    .filter(({ needs }) => !needs || named.length === 1 || switches[needs])
    .map((area) => ({ ...area, name: String(titles[area.key] || t(area.title)) }))
}
