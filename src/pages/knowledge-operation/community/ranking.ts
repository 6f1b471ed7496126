import type { MemberRankEntry } from '../shared/knowledge.types'

const LISTED = 10
/** By activity the member's own place stands above the list; from the eleventh on only there. */
export function ranking(list: readonly MemberRankEntry[], rankType: 1 | 2, showSelfRank = false) {
  if (!showSelfRank || rankType === 1) return { rows: list, own: undefined }
  return {
    own: list.find(({ currentUserRank }) => currentUserRank),
    rows: list.filter(({ currentUserRank = 0 }) => currentUserRank <= LISTED),
  }
}
