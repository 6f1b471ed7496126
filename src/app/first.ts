import type { ServedActions } from '@/common/dispatch'
import type { AreaRoute } from '@/contracts/route'

// Literal paths, no list to keep: a folder that is gone is no error.
/** The few areas whose routes come with the entry, because members start there. */
export const firstAreas = import.meta.glob<AreaRoute[]>(
  [
    '/src/pages/sign-in/login/area.ts',
    '/src/pages/rank/area.ts',
    '/src/pages/home/area.ts',
    '/src/pages/study/course/area.ts',
  ],
  { eager: true, import: 'routes' },
)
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
