import { defineAsyncComponent, h, type Component } from 'vue'

const files = import.meta.glob<Component>('./widgets/*/*.vue', { import: 'default' })

/** Boards know these widgets by other names as well: frames around the same view, and lists of one kind. */
const SAME: Record<string, string> = {
  DashLoginCase: 'LoginCase',
  DashAreaLoginCase: 'AreaLoginCase',
  DashPlatformLoginRates: 'PlatformLoginRates',
  PopularStudy: 'DashPopularStudy',
  HotDirectory: 'DashHotTheme',
  FansActivity: 'DashRank',
}
const fileOf = (name: string) => `./widgets/${SAME[name] ?? name}/${SAME[name] ?? name}.vue`

export const widgetNames = (): string[] => [
  ...Object.keys(files).flatMap((file) => {
    const [, , folder, component] = file.split('/')
    return component === `${folder}.vue` ? [folder!] : []
  }),
  ...Object.keys(SAME),
]

const drawn = new Map<string, Component>()

/** The widget in the folder of that name; it loads when it is first drawn. */
export function widgetNamed(name: string): Component | undefined {
  const loader = files[fileOf(name)]
  if (!loader) return undefined
  const widget =
    drawn.get(name) ??
    defineAsyncComponent({
      loader,
      loadingComponent: () => h('span', { class: 'ui-spinner' }),
      onError: (_error, retry, fail, attempts) => (attempts < 3 ? setTimeout(retry, attempts * 500) : fail()),
    })
  drawn.set(name, widget)
  return widget
}
export const forgetWidget = (name: string): boolean => drawn.delete(name)
