/* By themselves: the app looks for such entries at each start, and needs no more code for that. */

/** How entries of a member's learned time begin, */
export const learnedOf = (memberId: string): string => `learnedTime_${memberId}_`
/** and those of sections that count once they are opened. */
export const openedOf = (memberId: string): string => `openedSection_${memberId}_`

export const keysFrom = (beginning: string): string[] =>
  Object.keys(localStorage).filter((key) => key.startsWith(beginning))
