/** How many questions ran out of time while the member was away: the one they left with `left` seconds, and each whole one after it. */
export const countLapsed = (away: number, left: number, time: number): number =>
  away < left ? 0 : 1 + Math.floor((away - left) / time)
