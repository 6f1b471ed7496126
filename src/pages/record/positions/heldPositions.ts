import {
  findBasicPosition,
  findPartTimePosition,
  findPositionsOf,
  getBasicInfo,
  type MemberPosition,
} from './positions.api'

export type HeldPosition = MemberPosition & { id: string }

/** All that a member holds, or whoever asks. The main position is among them, each one once. */
export async function heldPositions(memberId?: string): Promise<HeldPosition[]> {
  const [main, held] = await Promise.all(
    memberId ? [findBasicPosition(memberId), findPositionsOf(memberId)] : [getBasicInfo(), findPartTimePosition()],
  )
  const all = new Map<string, HeldPosition>()
  for (const { id, ...position } of held ?? []) if (id && !all.has(id)) all.set(id, { id, ...position })
  const { positionId: id, name = '' } = main ?? {}
  return id && !all.has(id) ? [{ id, name }, ...all.values()] : [...all.values()]
}
