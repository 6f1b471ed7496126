/*
 * Gathers the routes, actions and texts of the app's folders for router.ts, which imports them on
 * demand.
 */
import type { ServedActions } from '@/common/dispatch'
import type { AreaRoute } from '@/contracts/route'

/** All areas, found by folder; loaded right after the entry. */
export const areas = import.meta.glob<AreaRoute[]>(['/src/pages/**/area.ts', '/src/examples/area.ts'], {
  eager: true,
  import: 'routes',
})
export const actions = import.meta.glob<ServedActions>(
  ['/src/**/actions.ts', '/packages/**/actions.ts', '!/packages/low-code/core/**'],
  {
    eager: true,
    import: 'default',
  },
)
/**
 * Not eager: each entry is a function that loads its file when called.
 */
export const texts = import.meta.glob([
  '/src/{app,pages,components,bridge,common,examples}/**/texts/*.json',
  '/packages/**/texts/*.json',
  '!/packages/*/blocks/**',
])
