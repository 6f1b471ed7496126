import type { WatchedStretch } from '@/contracts/players'

/** Where a stretch lies on a bar of that width. */
export const stretchRect = (
  [start, span]: WatchedStretch,
  totalTime: number,
  width: number,
): { x: number; width: number } => ({
  x: Math.floor((start / totalTime) * width),
  width: Math.floor((span / totalTime) * width),
})
