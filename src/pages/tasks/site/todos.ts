import { makeMatchBook } from '@/pages/match/site/matchBook'
import { makeResearchBook } from '@/pages/activity/site/researchBook'
import { makePositionAudits } from '@/pages/catalogue/site/catalogue.site'
import { bookOf } from '@/pages/classes/site/classBook'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { approvalsOf } from '@/pages/record/site/approvals.site'
import type { TodoItem } from '../shared/tasks.api'
import { isNewcomer } from '~/local/site/histories'
import { periodOf } from '~/local/site/periods'
import { fromNow, makeId, say, type SiteCall } from '~/local/site/types'
import { LEAVE } from '~/packages/low-code/site/leaveIds'
import { makeRecords } from '~/packages/low-code/site/recordBook'
import { makeWorkflows, type Process } from './workflows'

type TodoCall = Pick<SiteCall, 'company' | 'member' | 'state' | 'settings'>

const HOUR = 3_600_000
const DAY = 24 * HOUR
/**
 * Keyed by the `kind` of an approval; the text goes out as `approvalOriginType`.
 */
const ORIGINS = { 1: 'course', 2: 'gensee', 3: 'live' } as const

/** Leaves that a supervisor decides. Where the company's training runs on low-code pages, another service lists them. */
function leaves({ company, member, state, settings }: TodoCall, tab: number): TodoItem[] {
  // The setting goes through `Number`, so the text '1' and the number 1 both switch this list off;
  // a missing setting becomes NaN and leaves it on.
  if (!member.roles.includes('director') || Number(settings.paasTrainSwitch) === 1) return []
  const { processes, isDoneBy } = state('workflows', makeWorkflows)
  // Picked by tab: 0 asks whom the process waits for now, 1 whether the member has acted on it, 2
  // lets nothing through. The `!` hides a missing entry from the type checker, so `tab` has to be
  // 0, 1 or 2.
  const isWanted = [
    ({ memberId }: Process) => memberId === member.id,
    (process: Process) => isDoneBy(process, member),
    () => false,
  ][tab]!
  return processes
    .filter((process) => process.appPageId === LEAVE.detail && isWanted(process))
    .map(({ taskInstId, procInstTitle: name, createTime, initiatorId }) => ({
      businessType: 10,
      businessId: taskInstId,
      taskInstId,
      name,
      createTime,
      submitMemberId: initiatorId,
      submitName: company.members.find(({ id }) => id === initiatorId)?.fullName,
    }))
}

/** What waits for a member, by their roles; the papers are those that were really handed in. `tab`: 0 to handle, 1 handled, 2 ended. */
export function todos(call: TodoCall, tab: number): TodoItem[] {
  const { company, member, state } = call
  // Taken once, so that the offsets of the items below are measured from the same moment.
  const now = fromNow(0)
  const { roles } = member
  const book = state('exams', makeExamBook)
  const student = company.members[6]!
  // Takes a position in `company.members`, not an id. A position outside the list throws, also the
  // -1 of a `findIndex` without a match.
  const by = (n: number) => ({ submitName: company.members[n]!.fullName, submitMemberId: company.members[n]!.id })
  // The canteen survey as held in the foreman class. The same pair of ids is shown with the task
  // and used below to find the member's answer and enrolment, so the three stay in step.
  const activity = {
    businessId: company.surveys.canteen.id,
    ownerId: company.classes.foreman.id,
    ...periodOf(company, company.surveys.canteen.id),
  }

  const papers = roles.some((role) => role === 'lecturer' || role === 'teacher')
    ? book.attempts.flatMap((attempt): TodoItem[] => {
        // One answer without a score keeps the whole paper waiting: scores 5 and null put it on
        // tab 0, scores 5 and 3 on tab 1. A score of 0 counts as given, and a paper without
        // answers counts as handled.
        const isWaiting = [...attempt.answers.values()].some(({ score }) => score === null)
        if (!attempt.submitTime || isWaiting !== (tab === 0) || tab === 2) return []
        const author = company.members.find(({ id }) => id === attempt.memberId)
        return [
          {
            businessType: 1,
            businessId: attempt.id,
            name: Object.values(company.exams).find(({ id }) => id === attempt.examId)!.name,
            createTime: attempt.submitTime,
            submitName: author?.fullName,
          },
        ]
      })
    : []

  const homework =
    tab === 2
      ? []
      : state('homework', makeHomeworkBook)
          .toAudit(member.id, tab === 0)
          .map(
            ({
              homework: { id, name },
              member: { id: submitMemberId, fullName: submitName },
              commitTime,
            }): TodoItem => ({
              businessType: 0,
              businessId: id,
              name,
              createTime: commitTime,
              submitName,
              submitMemberId,
            }),
          )

  // The flag is true for tab 1 here, whereas `toAudit` above gets true for tab 0.
  const approvals =
    tab === 2
      ? []
      : approvalsOf(call, tab === 1).map(({ id, processId, kind, of, createTime, submitter }): TodoItem => ({
          businessType: 2,
          businessId: id,
          fromBusinessId: processId,
          name: of.name,
          approvalType: 1,
          approvalOriginType: ORIGINS[kind],
          createTime,
          submitName: submitter.fullName,
          submitMemberId: submitter.id,
        }))

  // Built whether or not it was answered, because it serves twice: unanswered it goes to `open`
  // for a student of the class, answered it moves to tab 1. The newcomers' camp row is copied from
  // it as well.
  const satisfaction: TodoItem = {
    businessType: 8,
    businessId: makeId('satisfaction', 0),
    name: company.surveys.canteen.name,
    createTime: now - 2 * DAY,
    endTime: activity.endTime,
    classActivity: activity,
  }
  const isAnswered = Boolean(state('research', makeResearchBook).find(activity.businessId, member.id, activity.ownerId))
  const agreement: TodoItem = {
    businessType: 12,
    businessId: makeId('protocol', 0),
    name: say('脱产培训协议', 'Agreement on a leave for training'),
    createTime: now - 5 * DAY,
    extParams: makeId('protocolRecord', 0),
  }
  // One record of this member under 'demo/agreement' is enough to take the agreement off the list.
  const isSigned = state('lowCodeRecords', makeRecords)
    .of('demo/agreement')
    .some(({ memberId }) => memberId === member.id)
  // A member without an enrolment gives undefined here, which is not 2, so the survey isn't
  // offered to them.
  const isStudent = bookOf(call).enrolmentOf(activity.ownerId, member.id)?.status === 2
  const open: TodoItem[] = [
    ...(isAnswered || !isStudent ? [] : [satisfaction]),
    ...(isSigned || isNewcomer(member) ? [] : [agreement]),
  ]
  // The role blocks add to the same list one after another, so a member with several roles gets
  // the items of each.
  if (roles.includes('teacher'))
    open.push(
      {
        businessType: 3,
        businessId: makeId('report', 0),
        fromBusinessId: company.classes.foreman.id,
        name: say('班组长训练班第二周报告', 'Team leader class, report of week two'),
        createTime: now - 6 * HOUR,
        endTime: now + DAY + 2 * HOUR,
      },
      {
        businessType: 4,
        businessId: company.classes.lecturer.id,
        name: company.classes.lecturer.name,
        createTime: now - 9 * DAY,
        status: 3,
      },
    )
  // Works that this member has judged are dropped by looking for the member's id among the keys of
  // `judges`, so the value stored there doesn't matter. The author of a work must be among the
  // company's members, as `by` reads the entry at that position.
  if (roles.includes('lecturer'))
    open.push(
      {
        businessType: 5,
        businessId: company.liveClasses.drawing.id,
        name: company.liveClasses.drawing.name,
        createTime: now - 4 * DAY,
        endTime: now + 20 * HOUR,
      },
      ...state('competitions', makeMatchBook)
        .toJudge(member)
        .filter(({ entry }) => !(member.id in entry.judges))
        .map(({ work }) => ({
          businessType: 6,
          businessId: work.id,
          name: work.name,
          createTime: work.createTime,
          ...by(company.members.findIndex(({ id }) => id === work.memberId)),
        })),
      {
        businessType: 9,
        businessId: company.exams.yearly.id,
        name: company.exams.yearly.name,
        createTime: now - 8 * DAY,
        endTime: now + 3 * DAY,
      },
    )
  if (roles.includes('expert'))
    open.push(
      ...state('positionAudits', makePositionAudits)
        .filter(({ status }) => status === 3)
        .map(({ id }) => ({
          businessType: 7,
          businessId: id,
          name: say('质检员岗位学习审核', 'Learning for inspectors, to be checked'),
          createTime: now - 10 * DAY,
          ...by(7),
        })),
      {
        businessType: 11,
        businessId: makeId('talentTest', 0),
        name: say('沟通能力测评', 'Talking with others: a test'),
        createTime: now - 11 * DAY,
        extParams: makeId('testForm', 0),
        submitMemberId: student.id,
        submitName: student.fullName,
      },
    )
  if (tab === 0) return [...papers, ...homework, ...approvals, ...leaves(call, tab), ...open]
  // The camp row keeps the id and class activity of `satisfaction`; the fields after the spread
  // replace its name and times, and the null takes away the end.
  return tab === 1
    ? [
        ...leaves(call, tab),
        ...papers,
        ...homework,
        ...approvals,
        ...(isAnswered ? [satisfaction] : []),
        ...(isNewcomer(member)
          ? []
          : [
              {
                ...satisfaction,
                name: say('新员工训练营满意度调查', "How was the newcomers' camp?"),
                createTime: now - 60 * DAY,
                endTime: null,
              },
            ]),
      ]
    : []
}
