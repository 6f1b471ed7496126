/*
 * Answers the homework calls of the sample site from one book kept in `state`. Reading and handing
 * in both end in `record`, which decides who may see an answer; marking relies on the book's own
 * check and then tells the member.
 */
import { IN_REVIEW, type WorkRecord } from '../homework.types'
import { tell } from '~/local/site/tell'
import { inBoth } from '~/local/site/texts'
import { refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { makeHomeworkBook } from './homeworkBook'

const bookOf = ({ state }: SiteCall) => state('homework', makeHomeworkBook)

function record(call: SiteCall, homeworkId: string, memberId: string): WorkRecord {
  // `auditorIds` is taken out here, as it serves the check below and isn't part of the record.
  const { auditorIds, ...homework } = bookOf(call).homeworkOf(homeworkId)
  const isOwn = memberId === call.member.id
  const member = call.company.members.find(({ id }) => id === memberId)
  if (!member || (!isOwn && !auditorIds.includes(call.member.id)))
    refuse(30617, say('只有本人和审核人可以查看这份作业', 'Only its author and its reviewers can see this homework'))
  const { id, fullName, headPortraitPath, organization } = member
  // Whoever hasn't handed in anything has no entry yet: the status is then 0, and answer, time and
  // audit stay undefined.
  const { finishStatus = 0, answer, commitTime, audit } = bookOf(call).workOf(homeworkId, memberId) ?? {}
  return {
    ...homework,
    isOwn,
    member: { id, fullName, headPortraitPath, organizationName: organization.name },
    finishStatus,
    answer,
    commitTime,
    audit,
  }
}

export default {
  'GET api/v1/course-study/study-task/front/:id': (call) =>
    record(call, call.params.id!, call.query.memberId || call.member.id),
  'POST api/v1/course-study/study-task/commit': (call) => {
    bookOf(call).commit(call.member, call.body)
    return record(call, call.body.id, call.member.id)
  },
  'POST api/v1/course-study/study-task/audit': (call) => {
    const { id, memberId, isPassed } = call.body
    const book = bookOf(call)
    // Has to be read before `audit` changes the status. A verdict that is sent again finds 2 or 6
    // here instead of 5, so the member gets one message, not two.
    const isNew = book.stateOf(id, memberId) === IN_REVIEW
    const next = book.audit(call.member, call.body)
    if (isNew)
      tell(
        call,
        memberId,
        'address',
        '',
        isPassed ? ['作业已通过', 'Your homework was accepted'] : ['作业已退回', 'Your homework came back'],
        inBoth(() => book.homeworkOf(id).name),
        `/workDetails/null/${id}`,
      )
    return next ? { next: { id: next.homework.id, memberId: next.member.id } } : {}
  },
} satisfies SiteAnswers
