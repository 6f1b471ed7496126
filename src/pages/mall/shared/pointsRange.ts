/** From how many points to how many; empty: any. */
export interface PointsRange {
  integralStart: number | ''
  integralEnd: number | ''
}
const MOST = 990_000

/** What two typed bounds ask for, or the message that says what is wrong with them. */
export function readRange(from: number | null, to: number | null): PointsRange | { wrong: string; most?: string } {
  const integralStart = from ?? 0
  const integralEnd = to ?? MOST
  if (integralEnd > MOST) return { wrong: 'mrl.105000', most: `0~${MOST}` }
  return integralStart > integralEnd ? { wrong: 'mrl.105001' } : { integralStart, integralEnd }
}

/** Whether it leaves anything out. */
export const isLimited = ({ integralStart, integralEnd }: PointsRange): boolean =>
  Boolean(integralStart) || (integralEnd !== '' && integralEnd < MOST)
