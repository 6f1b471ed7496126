/*
 * Answers the accuse-record request: refuses a body without type or sourceId, else appends it with
 * the member's id to a list in state.
 */
import { refuse, type SiteAnswers } from '~/local/site/types'

export default {
  'POST api/v1/operation-center/accuse-record': ({ body, member, state }) => {
    if (!body.type || !body.sourceId) refuse(30001, 'type and sourceId are needed')
    state('accuseRecords', () => [] as unknown[]).push({ ...body, memberId: member.id })
  },
} satisfies SiteAnswers
