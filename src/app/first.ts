import type { ServedActions } from '@/common/dispatch'
import type { AreaRoute } from '@/contracts/route'

/** Members start on these pages, so their routes come with the entry. */
export const firstAreas = import.meta.glob<AreaRoute[]>('/src/pages/**/firstRoutes.ts', {
  eager: true,
  import: 'routes',
})
export const firstTexts = import.meta.glob([
  '/src/pages/rank/texts/*.json',
  '/src/pages/home/texts/*.json',
  '/src/pages/study/course/texts/*.json',
])
/** By these a course is asked for before all areas are known. */
export const firstActions = import.meta.glob<ServedActions>(['/src/pages/study/shared/actions.ts'], {
  eager: true,
  import: 'default',
})
