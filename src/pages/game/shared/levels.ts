import { shallowRef, type ShallowRef } from 'vue'
import { getRule } from '@/common/api/rules.api'
import { readText } from '@/common/stored'

/** A level begins at so much experience. */
export interface GameLevelSetting {
  exp: number | string
  name: string
  /** A stored picture; one that begins with "images" is the app's own. */
  pic?: string
}

/** From the highest down; of two that begin together the later one counts. */
export function readLevels(value: unknown): GameLevelSetting[] {
  const levels = readText<GameLevelSetting[]>(value, [])
  return Array.isArray(levels) ? [...levels].sort((a, b) => Number(a.exp) - Number(b.exp)).reverse() : []
}

/** Place in the list; -1 below the lowest. */
export const placeOf = (levels: readonly GameLevelSetting[], experience: unknown): number =>
  levels.findIndex(({ exp }) => Number(exp) <= (Number(experience) || 0))

/** What comes after it: nothing for the highest, the lowest for who has none. */
export const nextLevel = (levels: readonly GameLevelSetting[], place: number): GameLevelSetting | undefined =>
  levels[(place < 0 ? levels.length : place) - 1]

/** The company's levels; a page does without them where they can't be had. */
export function useLevels(): { levels: ShallowRef<GameLevelSetting[]>; loadLevels: () => Promise<void> } {
  const levels = shallowRef<GameLevelSetting[]>([])
  async function loadLevels(): Promise<void> {
    try {
      levels.value = readLevels((await getRule({ key: 'GAME_LEVEL_SETTINGS' }))?.value)
    } catch (failure) {
      console.warn('levels', failure)
    }
  }
  return { levels, loadLevels }
}
