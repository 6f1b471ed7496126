/*
 * Answers the requests about approvals from a state that is built once from the company and then
 * changed in place. Each approver sees only the requests that name them, split into undecided and
 * decided ones. A decision is checked, stored and reported to whoever asked, in this order. The
 * stored entries hold whole members and things, which are turned into plain names before they are
 * sent.
 */
import {
  fromNow,
  type Company,
  makeId,
  type Member,
  page,
  refuse,
  say,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'
import { type About, tell } from '~/local/site/tell'
import { inBoth } from '~/local/site/texts'
import type { ApprovalInfo, ApprovalKind } from '../approvals/approvals.api'

/**
 * Maps the kind of an approval to the subject of the message that tells of its outcome; satisfies
 * makes a kind without an entry a type error.
 */
const ABOUT = { 1: 'course', 2: 'gensee', 3: 'vhall' } as const satisfies Record<ApprovalKind, About>

/**
 * Keeps the thing and the people themselves instead of their names, so a name that changes later
 * is still shown correctly.
 */
interface Approval extends Omit<ApprovalInfo, 'name' | 'submitName' | 'handleName' | 'organizationName'> {
  of: { name: string; description: string }
  submitter: Member
  handler?: Member
}

/** What class teachers and supervisors decide; it also stands among their to-dos. */
export function makeApprovals({ courses, liveClasses, lives, members }: Company): Approval[] {
  // Every teacher and director may decide every request, and one decision is enough.
  const approverIds = members
    .filter(({ roles }) => roles.includes('teacher') || roles.includes('director'))
    .map(({ id }) => id)
  // Each entry gives the kind, the thing and the index of the member who asks. Their age grows
  // with their place: the first was made 3 days ago, the third 5 days ago.
  return (
    [
      [1, courses.lean, 5],
      [2, liveClasses.excel, 4],
      [3, lives.robots, 3],
    ] as const
  ).map(([kind, thing, by], n) => ({
    id: thing.id,
    processId: makeId('approval', n),
    kind: kind as ApprovalKind,
    status: 0,
    of: thing,
    coverPath: thing.cover,
    submitter: members[by]!,
    createTime: fromNow(-(3 + n) * 86_400_000),
    approverIds,
  }))
}
/**
 * An approval that doesn't name the member is left out here, and so from the lists, the details
 * and the decisions alike.
 */
const mine = ({ state, member }: Pick<SiteCall, 'state' | 'member'>) =>
  state('approvals', makeApprovals).filter(({ approverIds }) => approverIds?.includes(member.id))
/** What waits for a member's word, or was decided. */
export const approvalsOf = (call: Pick<SiteCall, 'state' | 'member'>, isDecided: boolean): Approval[] =>
  mine(call).filter(({ status }) => Boolean(status) === isDecided)
/**
 * Takes the objects out of the answer and puts names in their place; handleName stays undefined
 * until somebody has decided.
 */
const shown = ({ of, submitter, handler, ...approval }: Approval) => ({
  ...approval,
  name: of.name,
  description: of.description,
  submitName: submitter.fullName,
  handleName: handler?.fullName,
})
/**
 * Accepts the id of the process or of the thing, since links carry either. Somebody else's
 * approval is refused just like one that doesn't exist.
 */
const find = (call: SiteCall, id: string) =>
  mine(call).find((approval) => approval.processId === id || approval.id === id) ??
  refuse(30117, say('该审批不存在或与您无关', 'There is no such approval for you'))

export default {
  'GET api/v1/system/student-approved-record-like': (call) =>
    page(
      approvalsOf(call, call.query.type === 'approved').map(({ id, processId, submitter, createTime }) => ({
        businessId: `${id}_1`,
        processInstanceId: processId,
        originator: submitter.fullName,
        createTime,
        startTime: createTime,
      })),
      call.query,
    ),
  'GET api/v1/system/approval/front/detail': (call) => shown(find(call, call.query.id!)),
  'PUT api/v1/system/approval/front/decide': (call) => {
    const approval = find(call, call.body.id)
    // Status 0 means undecided. This check has to come before the assignment, or a second approver
    // would overwrite the first one's decision and reason.
    if (approval.status) refuse(30118, say('已由其他审批人处理', 'Somebody else has already decided'))
    const status = Number(call.body.status)
    Object.assign(approval, {
      status,
      opinion: call.body.opinion,
      handler: call.member,
      handleTime: Date.now(),
    })
    // Sent only after the decision is stored. Status 1 counts as approved and any other as
    // refused.
    tell(
      call,
      approval.submitter.id,
      ABOUT[approval.kind],
      approval.id,
      status === 1 ? ['审批已通过', 'Your request was approved'] : ['审批未通过', 'Your request was refused'],
      inBoth(() => approval.of.name),
    )
  },
  'GET api/v1/human/member/front/find-by-ids': ({ company, query }) =>
    company.members
      .filter(({ id }) => String(query.ids).split(',').includes(id))
      .map(({ id, fullName, headPortraitPath, rootOrganization }) => ({
        id,
        fullName,
        memberDetail: { headPortraitPath },
        organization: { companyName: rootOrganization.name },
      })),
} satisfies SiteAnswers
