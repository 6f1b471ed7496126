/*
 * Works out who is in the caller's team, what each member was given, and how that adds up for the
 * team. tasksOfAll reads the study, exam, research and homework books from call.state once and
 * returns a function that lists one member's tasks; teamTasks and finishedByTeam run it over the
 * members from teamOf. Only leads and memberOfTeam check the role, so callers of the other
 * functions have to do that first.
 */
import { makeResearchBook } from '@/pages/activity/site/researchBook'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { ENDED, FINISHED, studyTasks } from '@/pages/tasks/site/studyTasks'
import { earningsOf } from '~/local/site/credits'
import { isNewcomer } from '~/local/site/histories'
import { fromNow, type Member, refuse, say, type SiteCall } from '~/local/site/types'
import { packageTasks } from './packageBook'

/** The production centre's people report to its head. */
export const teamOf = ({ company, member }: Pick<SiteCall, 'company' | 'member'>): Member[] =>
  company.members.filter(
    ({ id, organization }) => id !== member.id && ['production', 'assembly', 'quality'].includes(organization.code),
  )

/** Whoever has lost the role is refused. */
export function leads<T extends Pick<SiteCall, 'member'>>(call: T): T {
  if (!call.member.roles.includes('director'))
    refuse(30150, say('只有主管可以查看团队的学习情况', 'Only supervisors can see how a team learns'))
  // Handing back the same call lets the check wrap an argument, as in teamOf(leads(call)).
  return call
}
export function memberOfTeam(call: SiteCall, id?: string): Member {
  // The role is checked before the id. A missing id is refused, and so is the supervisor's own,
  // which teamOf leaves out.
  return (
    teamOf(leads(call)).find((member) => member.id === id) ??
    refuse(30151, say('该成员不在您的团队中', 'This member is not in your team'))
  )
}

/** 1: all of them, 2: the supervisor's own department, 3: those below it. */
export const inDepartment = ({ member }: Pick<SiteCall, 'member'>, scope?: string | number) => {
  const own = member.organization.id
  // Query values arrive as text, hence Number. A missing scope becomes NaN and lets everybody
  // through, just as 1 does.
  return ({ organization }: Member): boolean =>
    Number(scope) === 2 ? organization.id === own : Number(scope) === 3 ? organization.id !== own : true
}
/** 2: those whom a team leader stands between, 3: nobody here. */
export const atLevel =
  (level?: string | number) =>
  ({ organization }: Member): boolean =>
    Number(level) === 3 ? false : Number(level) === 2 ? organization.code === 'assembly' : true

/**
 * The businessId names the task itself, not one member's copy of it; teamTasks relies on this to
 * merge members.
 */
export interface GivenTask {
  businessId: string
  businessType: number
  name: string
  startTime?: number
  endTime?: number
  /** 1 and 2: unfinished, 3 finished, 4 ended. */
  status: number
  /** Percent. */
  rate: number
}
/**
 * studyTasks may list these kinds too. They are taken out there and added from packageTasks, or
 * they would appear twice.
 */
const PACKAGES = [8, 13]

/** What each member was given, and how far they are. Those who did nothing here yet are all alike. */
export function tasksOfAll(call: SiteCall): (member: Member) => GivenTask[] {
  const { state, company } = call
  const study = state('study', () => makeStudyBook(company))
  // Whoever appears in one of these books gets a list of their own. Work kept in another book has
  // to be added here, or its member would still be shown the blank list.
  const active = new Set([
    ...study.logs.map(({ memberId }) => memberId),
    ...state('exams', makeExamBook).attempts.map(({ memberId }) => memberId),
    ...state('research', makeResearchBook).answered.map(({ member }) => member.id),
    ...state('homework', makeHomeworkBook).works.map(({ member }) => member.id),
  ])
  const ofCompany = (member: Member): GivenTask[] =>
    studyTasks({ ...call, member })
      .filter(({ businessType }) => !PACKAGES.includes(businessType))
      .map(({ businessId, businessType, name, startTime, endTime, status, rate }) => ({
        businessId,
        businessType,
        name,
        startTime: startTime ?? undefined,
        endTime: endTime ?? undefined,
        status,
        rate: rate ?? 0,
      }))
  // Worked out once and shared by all who did nothing yet, instead of once for each. They get the
  // same task objects, so callers must not change them.
  const blank = ofCompany({ ...call.member, id: '' })
  const packages = packageTasks(call)
  return (member) => [
    ...(active.has(member.id) || isNewcomer(member) ? ofCompany(member) : blank),
    ...(packages.get(member.id) ?? []),
  ]
}

export const isOpen = ({ status }: Pick<GivenTask, 'status'>): boolean => status < FINISHED
/**
 * Ended tasks count in neither number: statuses 1, 3, 3 and 4 give a total of 3 and 2 complete.
 */
export const progressOf = (tasks: readonly GivenTask[]): { total: number; complete: number } => ({
  total: tasks.filter(({ status }) => status !== ENDED).length,
  complete: tasks.filter(({ status }) => status === FINISHED).length,
})

/**
 * The status and rate are those of the first member found with the task; only waiting speaks for
 * the whole team.
 */
export interface TeamTask extends GivenTask {
  /** Who hasn't finished it. */
  waiting: Member[]
}
/** Each member's own: among team tasks their number means study for a position. */
const EVALUATION = 9
/** The team's tasks, each once. */
export function teamTasks(call: SiteCall, scope?: string): TeamTask[] {
  const tasksOf = tasksOfAll(call)
  const all = new Map<string, TeamTask>()
  for (const member of teamOf(call).filter(inDepartment(call, scope)))
    for (const task of tasksOf(member)) {
      if (task.businessType === EVALUATION) continue
      // The copy keeps waiting off the task objects that members share.
      const known = all.get(task.businessId) ?? { ...task, waiting: [] }
      // Someone whose task ended unfinished isn't waited for, as isOpen takes only statuses below
      // 3.
      if (isOpen(task)) known.waiting.push(member)
      all.set(task.businessId, known)
    }
  return [...all.values()]
}

/** What the team finished, the latest first: courses when their credits came. */
export function finishedByTeam(call: SiteCall) {
  const HOUR = 3_600_000
  const tasksOf = tasksOfAll(call)
  const { attempts } = call.state('exams', makeExamBook)
  // The latest credit or exam submission, or 0 if there is none. The 0 makes the || below fall
  // back to an invented time: the third member's second finished task (place 2, n 1) lies 10 + 31
  // + 1 = 42 hours back.
  const timeOf = (member: Member, id: string) =>
    Math.max(
      0,
      ...earningsOf(call, member.id).flatMap(({ courseId, createTime }) => (courseId === id ? createTime : [])),
      ...attempts.flatMap((one) => (one.memberId === member.id && one.examId === id ? (one.submitTime ?? 0) : [])),
    )
  return teamOf(call)
    .slice(0, 100)
    .flatMap((member, place) =>
      tasksOf(member)
        .filter(({ status }) => status === FINISHED)
        .map(({ businessId, businessType, name }, n) => ({
          id: `${businessId}-${member.id}`,
          completeTime: timeOf(member, businessId) || fromNow(-(place * 5 + n * 31 + 1) * HOUR),
          memberName: member.fullName,
          businessType,
          name,
        })),
    )
    .sort((a, b) => b.completeTime - a.completeTime)
}
