import type { AreaRoute } from '@/contracts/route'

// Literal paths, no list to keep: a folder that is gone is no error.
/** The few areas whose routes come with the entry, because members start there. */
export const firstAreas = import.meta.glob<AreaRoute[]>(['/src/pages/sign-in/login/area.ts', '/src/pages/rank/area.ts', '/src/pages/home/area.ts'], { eager: true, import: 'routes' })
export const firstTexts = import.meta.glob(['/src/pages/rank/texts/*.json', '/src/pages/home/texts/*.json'])
