import { h, type Component } from 'vue'
import { lazyParts } from '@/common/lazyParts'
import { KINDS } from './widgets/DashFigures/kinds'

const files = import.meta.glob<Component>('/src/pages/boards/widgets/*/*.vue', { import: 'default' })

/** Boards know these widgets by other names as well: frames around the same view, and lists of one kind. */
const SAME: Record<string, string> = {
  DashLoginCase: 'LoginCase',
  DashAreaLoginCase: 'AreaLoginCase',
  DashPlatformLoginRates: 'PlatformLoginRates',
  PopularStudy: 'DashPopularStudy',
  HotDirectory: 'DashHotTheme',
  FansActivity: 'DashRank',
  ...Object.fromEntries(Object.keys(KINDS).map((name) => [name, 'DashFigures'])),
}
const fileOf = (name: string) => `/src/pages/boards/widgets/${SAME[name] ?? name}/${SAME[name] ?? name}.vue`

export const widgetNames = (): string[] => [
  ...Object.keys(files).flatMap((file) => /\/([^/]+)\/\1\.vue$/.exec(file)?.[1] ?? []),
  ...Object.keys(SAME),
]

/** The widget in the folder of that name. */
export const { named: widgetNamed } = lazyParts(files, fileOf, () => h('span', { class: 'ui-spinner' }))
