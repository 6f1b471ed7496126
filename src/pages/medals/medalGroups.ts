import { AWARDED, type Medal } from './medalTexts'

export interface MedalGroup {
  id: string
  /** Its levels, rising. */
  list: Medal[]
  /** How many of them the member has. */
  medalCount: number
}
export const isObtained = ({ status }: Medal): boolean => status === 1

export const groupsOf = (wall: readonly Medal[][]): MedalGroup[] =>
  wall
    .filter((list) => list.length)
    .map((list) => ({ id: list[0]!.id, list, medalCount: list.filter(isObtained).length }))

/** The highest level that the member has, or the first one to reach. */
export const highestOf = ({ list }: MedalGroup): Medal =>
  [...list].reverse().find(isObtained) ?? list.find(({ level }) => level === 1) ?? list[0]!

/** How far the member is on the way to the next level, in percent; nothing where there is none. */
export function progressOf(group: MedalGroup): number | undefined {
  const highest = highestOf(group)
  if (highest.condition === AWARDED) return undefined
  const next = isObtained(highest) ? group.list.find(({ level }) => level === (highest.level ?? 0) + 1) : highest
  if (!next?.levelQuantity) return undefined
  const count = next.totalTriggerCount || (next === highest ? 0 : (highest.levelQuantity ?? 0))
  return (count / next.levelQuantity) * 100
}
