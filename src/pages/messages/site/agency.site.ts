/*
 * Answers the calls for the six groups of to-dos, and the one that settles a paper, from the data
 * of a made-up company. Each list is built anew at every call for the member who asks, whose roles
 * or classes decide whether there is anything in it. Papers, homework, approvals and positions
 * come from state that belongs to other pages, so what is done there shows here at the next call.
 * The only state of its own is the set of settled papers.
 */
import { makeResearchBook } from '@/pages/activity/site/researchBook'
import { makePositionAudits } from '@/pages/catalogue/site/catalogue.site'
import { bookOf } from '@/pages/classes/site/classBook'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { PASSED } from '@/pages/homework/homework.types'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { approvalsOf } from '@/pages/record/site/approvals.site'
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
/**
 * Negative days lie ahead: ago(-2) is two days from now.
 */
const ago = (days: number) => fromNow(-days * DAY)
/**
 * n is a place in company.members and must exist there. Only the name of the organisation is
 * passed on.
 */
const person = ({ company }: SiteCall, n: number) => {
  const { fullName, organization } = company.members[n]!
  return { fullName, organization: { name: organization.name } }
}
/**
 * Either role will do for papers; the reports below ask for 'teacher' alone.
 */
const isTeacher = ({ member: { roles } }: SiteCall) => roles.some((role) => role === 'lecturer' || role === 'teacher')

/** Surveys go to who is in the class. */
const researches = ({ company, company: { surveys, classes }, state, member }: SiteCall): SatisfiedResearch[] =>
  (bookOf({ state }).enrolmentOf(classes.foreman.id, member.id)?.status === 2
    ? [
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
      ]
    : []
  ).map(([finishStatus, days, status], n) => ({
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
      classInfo: {
        className: n ? say('第一期班组长训练班', 'Team Leader Class, First Round') : classes.foreman.name,
        status,
      },
    },
  }))

/**
 * Ids of papers whose to-do was settled. The settling call adds to this set and papers() leaves
 * them out, so both must go through the same state name. Adding returns the set, which Boolean
 * turns into the answer true.
 */
const settled = ({ state }: SiteCall) => state('settledPapers', () => new Set<string>())
/**
 * Lists the attempts that were handed in and not settled, marked or not. The two submitTime fields
 * differ: the one in examRecord is when the member handed in, the outer one says that the marking
 * is finished.
 */
function papers(call: SiteCall): MarkPaper[] {
  if (!isTeacher(call)) return []
  const { company, state } = call
  return state('exams', makeExamBook)
    .attempts.filter(({ id, submitTime }) => submitTime && !settled(call).has(id))
    .map(({ id, examId, memberId, submitTime, answers }) => {
      // One score for each answer; null means that nobody has marked it yet.
      const marks = [...answers.values()].map(({ score }) => score)
      // A single unmarked answer keeps the whole paper open, and it then goes out without the
      // outer submitTime, which markPaper in groups.ts shows as waiting.
      const isOpen = marks.includes(null)
      // person() takes a place in the list and not an id, so the member is looked up by index.
      const member = company.members.findIndex((one) => one.id === memberId)
      // No partial sums: marks of 500 and null give null, while 500 and 300 give 800, which the
      // card shows as 8.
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

/**
 * One report for a teacher, none for anybody else. reportNum counts the students of the class and
 * reportNumFinish the different organisations among them: five students from two organisations
 * give 5 and 2. Status 0 makes the card one that waits, with two days left.
 */
const reports = (call: SiteCall): ClassReport[] => {
  const { foreman } = call.company.classes
  const students = bookOf(call).studentsOf(foreman.id)
  return call.member.roles.includes('teacher')
    ? [
        {
          id: makeId('agencyReport', 0),
          createTime: ago(1),
          classInfo: { id: foreman.id, className: foreman.name },
          status: 0,
          reportNum: students.length,
          reportNumFinish: new Set(students.map(({ organization }) => organization.id)).size,
          endTime: ago(-2),
        },
      ]
    : []
}
/**
 * The process id serves both as the id of the to-do and as processInstanceId, by which a tap asks
 * whether the approval is still open. A missing createTime becomes 0, for the start as well.
 */
const approvals = (call: SiteCall): Approval[] =>
  approvalsOf(call, false).map(({ processId, kind, of, submitter, createTime = 0 }) => ({
    id: processId,
    createTime,
    approvalType: kind,
    approvalContent: of.name,
    originator: submitter.fullName,
    organizationName: submitter.organization.name,
    startTime: createTime,
    processInstanceId: processId,
  }))
/**
 * Only an expert gets these, and only those in status 3, which the card reads as waiting; once
 * decided, a position drops out of the list.
 */
const positions = (call: SiteCall): PositionAudit[] =>
  call.member.roles.includes('expert')
    ? call
        .state('positionAudits', makePositionAudits)
        .filter(({ status }) => status === 3)
        .map(({ id, status }) => ({
          id,
          businessId: id,
          createTime: ago(10),
          status,
          position: { name: say('质检员', 'Inspector') },
          member: person(call, 7),
        }))
    : []

/**
 * Method and path together form the key of an answer, so this beginning holds both.
 */
const at = 'GET api/v1/human/todo-task/group/'
/**
 * Each list is built in full and then cut by page() to what the query asks for. The satisfies
 * checks the answers where they are written, and the cast gives the export the general type.
 */
export default {
  [`${at}satisfied-research`]: (call) => page(researches(call), call.query),
  [`${at}mark-paper`]: (call) => page(papers(call), call.query),
  [`${at}audit-work`]: (call) => page(works(call), call.query),
  [`${at}class-report`]: (call) => page(reports(call), call.query),
  [`${at}approval`]: (call) => page(approvals(call), call.query),
  [`${at}position`]: (call) => page(positions(call), call.query),
  'PUT api/v1/human/todo-task/settle': (call) => Boolean(settled(call).add(call.query.id!)),
} satisfies SiteAnswers as SiteAnswers
