import type { MemberType } from '../shared/knowledge.types'

const OWNER = 2
/** What somebody of this role may do to a member of that one. */
export const memberRights = (own: MemberType, theirs: MemberType = 0) => ({
  /** Makes an administrator, or takes that back. */
  setAdmin: own === OWNER && theirs < OWNER,
  remove: own > 0 && theirs < own,
})
