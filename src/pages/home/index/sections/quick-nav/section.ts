/*
 * Needs no request: the entries are parsed from the module's regionCode, and unreadable text gives
 * none. An entry without a picture gets its code's icon.
 */
import { readText } from '@/common/stored'
import type { HomeNavEntry } from '../../home.types'
import type { SectionKind } from '../../sectionKinds'
import { iconOf } from './navTargets'

export default {
  load: async ({ regionCode }) =>
    readText<HomeNavEntry[]>(regionCode, []).map((entry) => ({ ...entry, img: entry.img || iconOf(entry.code) })),
  component: () => import('./HomeNavigation.vue'),
  room: 96,
} satisfies SectionKind
