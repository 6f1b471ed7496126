import { makeResearchBook } from '@/pages/activity/site/researchBook'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { PASSED } from '@/pages/homework/homework.types'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import type {
  Approval,
  AuditWork,
  ClassReport,
  MarkPaper,
  PositionAudit,
  SatisfiedResearch,
} from '../agency/agency.api'
import { isNewcomer } from '~/local/site/histories'
import { periodOf } from '~/local/site/periods'
import { fromNow, makeId, page, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
const ago = (days: number) => fromNow(-days * DAY)
const person = ({ company }: SiteCall, n: number) => {
  const { fullName, organization } = company.members[n]!
  return { fullName, organization: { name: organization.name } }
}
const isTeacher = ({ member: { roles } }: SiteCall) => roles.some((role) => role === 'lecturer' || role === 'teacher')

const researches = ({ company, company: { surveys, classes }, state, member }: SiteCall): SatisfiedResearch[] =>
  [
    [
      Number(Boolean(state('research', makeResearchBook).find(surveys.canteen.id, member.id, classes.foreman.id))),
      2,
      4,
    ],
    ...(isNewcomer(member)
      ? []
      : [
          [1, 60, 5],
          [0, 90, 7],
        ]),
  ].map(([finishStatus, days, status], n) => ({
    id: makeId('agencySurvey', n),
    finishStatus: finishStatus!,
    classActivity: {
      createTime: ago(days!),
      businessName: surveys.canteen.name,
      startTime: ago(days! + 1),
      endTime: fromNow((6 - days!) * DAY),
      // That of today's class is the one that all pages name.
      ...(!n && periodOf(company, surveys.canteen.id)),
      finishStatus,
      businessId: surveys.canteen.id,
      ownerId: classes.foreman.id,
      classInfo: { className: n ? classes.lecturer.name : classes.foreman.name, status },
    },
  }))

const settled = ({ state }: SiteCall) => state('settledPapers', () => new Set<string>())
function papers(call: SiteCall): MarkPaper[] {
  if (!isTeacher(call)) return []
  const { company, state } = call
  return state('exams', makeExamBook)
    .attempts.filter(({ id, submitTime }) => submitTime && !settled(call).has(id))
    .map(({ id, examId, memberId, submitTime, answers }) => {
      const marks = [...answers.values()].map(({ score }) => score)
      const isOpen = marks.includes(null)
      const member = company.members.findIndex((one) => one.id === memberId)
      const score = isOpen ? null : marks.reduce<number>((sum, mark) => sum + (mark ?? 0), 0)
      return {
        id,
        targetId: id,
        type: 1,
        createTime: submitTime!,
        submitTime: isOpen ? undefined : submitTime,
        examRecord: {
          submitTime,
          score,
          exam: { name: Object.values(company.exams).find((exam) => exam.id === examId)!.name, sourceType: 1 },
          member: person(call, member),
        },
      }
    })
}

/** Numbers of the to-dos: 1 passed, 3 waits, 4 came back. */
const works = ({ state, member }: SiteCall): AuditWork[] =>
  [true, false].flatMap((isWaiting) =>
    state('homework', makeHomeworkBook)
      .toAudit(member.id, isWaiting)
      .map(
        ({
          homework,
          member: { id: submitMemberId, fullName, organization },
          commitTime,
          finishStatus,
          audit,
        }): AuditWork => ({
          id: `${homework.id}${submitMemberId}`,
          businessId: homework.id,
          submitMemberId,
          createTime: commitTime,
          taskName: homework.name,
          finishStatus: isWaiting ? 3 : finishStatus === PASSED ? 1 : 4,
          member: { fullName, organization: { name: organization.name } },
          commitTime,
          auditTime: audit?.auditTime,
          score: audit?.score,
        }),
      ),
  )

const reports = (call: SiteCall): ClassReport[] =>
  call.member.roles.includes('teacher')
    ? [
        {
          id: makeId('agencyReport', 0),
          createTime: ago(1),
          classInfo: { id: call.company.classes.foreman.id, className: call.company.classes.foreman.name },
          status: 0,
          reportNum: 24,
          reportNumFinish: 17,
          endTime: ago(-2),
        },
      ]
    : []
const approvals = (call: SiteCall): Approval[] =>
  call.member.roles.includes('teacher')
    ? [
        {
          id: makeId('agencyApproval', 0),
          createTime: ago(3),
          approvalType: 1,
          approvalContent: call.company.courses.lean.name,
          originator: person(call, 5).fullName,
          organizationName: person(call, 5).organization.name,
          startTime: ago(3),
          processInstanceId: makeId('approval', 0),
        },
        {
          id: makeId('agencyApproval', 1),
          createTime: ago(9),
          approvalType: 2,
          approvalContent: call.company.liveClasses.excel.name,
          originator: person(call, 4).fullName,
          organizationName: person(call, 4).organization.name,
          startTime: ago(9),
          processInstanceId: makeId('settledApproval', 0),
        },
      ]
    : []
const positions = (call: SiteCall): PositionAudit[] =>
  call.member.roles.includes('expert')
    ? [
        {
          id: makeId('agencyPosition', 0),
          businessId: makeId('positionAudit', 0),
          createTime: ago(10),
          status: 3,
          position: { name: say('质检员', 'Inspector') },
          member: person(call, 7),
        },
      ]
    : []

const at = 'GET api/v1/human/todo-task/group/'
export default {
  [`${at}satisfied-research`]: (call) => page(researches(call), call.query),
  [`${at}mark-paper`]: (call) => page(papers(call), call.query),
  [`${at}audit-work`]: (call) => page(works(call), call.query),
  [`${at}class-report`]: (call) => page(reports(call), call.query),
  [`${at}approval`]: (call) => page(approvals(call), call.query),
  [`${at}position`]: (call) => page(positions(call), call.query),
  'PUT api/v1/human/todo-task/settle': (call) => Boolean(settled(call).add(call.query.id!)),
} satisfies SiteAnswers as SiteAnswers
