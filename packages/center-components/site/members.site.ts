/*
 * Maps request lines, each a method and a path, to functions that build the answer from the call:
 * its member, query, company and state. Figures about the member come from helpers such as earned
 * and secondsOf, while team answers first pass the call through leads and then read teamOf,
 * teamTasks or finishedByTeam. Lists that are paged go through page as the last step, after
 * filters and sorting, so a page holds matching rows in their final order.
 */
import { mostPointsOf } from '@/pages/centre/site/centre.site'
import { visitsOf } from '@/pages/home/site/visits'
import { ownCardsOf } from '@/pages/payment/site/cards'
import {
  atLevel,
  finishedByTeam,
  inDepartment,
  leads,
  progressOf,
  tasksOfAll,
  teamOf,
  teamTasks,
} from '@/pages/centre/site/team'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { isIn, studyTasks } from '@/pages/tasks/site/studyTasks'
import { earned, type Earning, earningsOf } from '~/local/site/credits'
import { levelOf } from '~/local/site/points'
import { type RankKind, rankMembers } from '~/local/site/ranking'
import { secondsOf, startOf } from '~/local/site/studies'
import { bilingual, open, page, type SiteAnswers, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
const UNFINISHED = 1
const all = Object.values

/** 1: whoever is furthest comes first, 2: last. */
const bySort = (sort?: string) => (a: { complete: number; total: number }, b: typeof a) =>
  (a.complete / (a.total || 1) - b.complete / (b.total || 1)) * ({ 1: -1, 2: 1 }[Number(sort)] ?? 0)

/**
 * Takes the kind now and gives back the function that answers later, so one kind can serve two
 * paths: 'hour' and 'credit' each stand under an aggregation path and a member-superior path.
 */
const ranking = (kind: RankKind) => (call: SiteCall) => page(rankMembers(call, kind, teamOf(leads(call))), call.query)

export default {
  'GET api/v1/human/center': ({ member, state }) => ({
    name: member.name,
    fullName: member.fullName,
    organizationId: member.organization.id,
    memberDetail: { headPortraitPath: member.headPortraitPath },
    majoyPosition: { name: member.jobName },
    integralGrade: levelOf({ state }, member.id),
  }),
  // Each figure is that of the page that it opens; the query names its period.
  'GET api/v1/aggregation/student/summary': (call) => {
    const { id } = call.member
    // Only the presence of the range counts, not its value: creditRange=1 counts from the start of
    // the year, and without it the start is 0, which is all time. The name passed in must be the
    // query's own prefix, so 'courseHour' reads courseHourRange.
    const since = (name: string) => (call.query[`${name}Range`] ? startOf('year') : 0)
    return {
      credit: earned(call, id, 'credit', since('credit')),
      courseHour: earned(call, id, 'hour', since('courseHour')),
      integral: mostPointsOf(call),
      studyTime: secondsOf(call, id, since('studyTime')),
    }
  },
  'GET api/v1/aggregation/superior/summary': (call) => {
    // leads runs before anything of the team is read; the plain call can go to teamOf afterwards.
    const tasks = teamTasks(leads(call))
    return {
      teamMemNum: teamOf(call).length,
      taskNum: tasks.length,
      toDoTaskNum: tasks.filter(({ waiting }) => waiting.length).length,
    }
  },
  'GET api/v1/knowledge-operation/vip/find-my-vip-cards': (call) => page(ownCardsOf(call), call.query),
  'GET api/v1/human/task/findAppTaskByMonth': (call) => {
    // The query lists kinds as "1,2". A missing type becomes [''], which matches no filled
    // businessType, so the answer is then empty and not the full list. A size that is missing, 0
    // or no number gives 5 tasks.
    const kinds = String(call.query.type ?? '').split(',')
    return studyTasks(call)
      .filter((task) => isIn(task, UNFINISHED) && kinds.includes(String(task.businessType)))
      .slice(0, Number(call.query.size) || 5)
  },
  'GET api/v1/course-study/course-info/front/recommend-course': open(({ company, query }) => {
    // visits hang on the place in the company's list, so they are set before the rows are turned
    // round below. With six courses the answer runs 5, 6, 1, 2, 3, 4 and then the subjects. The
    // businessType "0" still filters, because as text it is truthy; without one, both kinds are
    // given.
    const courses = all(company.courses).map((thing, n) => ({
      thing,
      businessType: 0,
      courseTime: 600,
      courseHour: 0.5,
      credit: 1,
      visits: visitsOf(n),
    }))
    // Counting goes on where the courses stop: after 12 courses the first subject gets
    // visitsOf(12), not the figure of the first course again.
    const subjects = all(company.subjects).map((thing, n) => ({
      thing,
      businessType: 2,
      courseTime: 0,
      courseHour: 4,
      credit: 2,
      visits: visitsOf(courses.length + n),
    }))
    // First what homes don't show further up.
    return [...courses.slice(4), ...courses.slice(0, 4), ...subjects]
      .filter(({ businessType }) => !query.businessType || businessType === Number(query.businessType))
      .map(({ thing: { id, name, cover }, ...row }) => ({ ...row, id, name, coverPath: cover }))
  }),
  'GET api/v1/course-study/course-info/get-subject-course-time': (call) => {
    const { courses } = call.state('study', () => makeStudyBook(call.company))
    // The time follows from the place in the question, not from the subject: with 10 courses the
    // first id gets 2400 and the second 2460. Rows carry their id so that the asker can match
    // them.
    return String(call.query.ids)
      .split(',')
      .map((id, n) => ({ id, courseTime: courses.length * 240 + n * 60 }))
  },
  'GET api/v1/human/member/getPositionByMemberId': ({ company, query }) =>
    (JSON.parse(query.memberIds || '[]') as string[]).flatMap((id) => {
      // An id that is not among the company's members adds no row, so the answer can be shorter
      // than the question.
      const member = company.members.find((own) => own.id === id)
      return member ? { id, majoyPosition: { name: member.jobName } } : []
    }),
  'GET api/v1/training/student/credit-hour-target/process': (call) => {
    const ofYear = earningsOf(call, call.member.id).filter(({ createTime }) => createTime >= startOf('year'))
    // Sums the hours of this year's earnings, all of them unless a test is given; none at all make
    // 0. With 2 hours of standard '1', 1 of '2' and 0.5 of neither, type 1 shows 3.5, type 3 shows
    // 2 and type 4 shows 1.
    const hours = (counts: (earning: Earning) => boolean = () => true) =>
      ofYear.filter(counts).reduce((sum, { hour }) => sum + hour, 0)
    return [
      bilingual(
        {
          processes: [
            { type: 1, max: 40, done: hours() },
            { type: 2, max: 12, done: earned(call, call.member.id, 'credit', startOf('year')) },
          ],
        },
        { name: ['年度学习目标', "This year's target"] },
      ),
      bilingual(
        {
          processes: [
            { type: 3, max: 20, done: hours(({ standard }) => standard === '1') },
            { type: 4, max: 4, done: hours(({ standard }) => standard === '2') },
          ],
        },
        { name: ['必修与选修', 'Required and elective'] },
      ),
    ]
      .map((target) => ({ ...target, startTime: startOf('year'), endTime: startOf('year') + 365 * DAY - 1 }))
      .slice(0, Number(call.query.size) || 3)
  },

  'GET api/v1/human/task/find-new-my-team-member-record': (call) => {
    const { name = '', type, department, sort } = call.query
    // Made once for the whole call; the rows below then only look up their own member.
    const tasksOf = tasksOfAll(call)
    // Filters come first, so progress is worked out just for members who stay. For sort 1, bySort
    // puts 3 of 4 done before 1 of 2: (0.75 - 0.5) * -1 is negative. A total of 0 is divided by 1
    // instead, and an unknown sort compares as 0, which keeps the team's order.
    const rows = teamOf(leads(call))
      .filter(({ fullName }) => fullName.includes(name))
      .filter(atLevel(type))
      .filter(inDepartment(call, department))
      .map((member) => ({
        memberId: member.id,
        member: {
          fullName: member.fullName,
          headPortraitPath: member.headPortraitPath,
          majoyPosition: { name: member.jobName },
        },
        organizationId: member.organization.id,
        organizationName: member.organization.name,
        ...progressOf(tasksOf(member)),
      }))
      .sort(bySort(sort))
    const shown = page(rows, call.query)
    // Carries the ids of the shown page as JSON text, the form in which
    // members-study-progress-status below parses memberPositions: '["a","b"]' becomes { a: true,
    // b: true }.
    return { ...shown, options: { memberPositions: JSON.stringify(shown.items.map(({ memberId }) => memberId)) } }
  },
  'GET api/v1/course-study/position/front/members-study-progress-status': ({ query }) =>
    Object.fromEntries((JSON.parse(query.memberPositions || '[]') as string[]).map((id) => [id, true])),
  'GET api/v1/human/task-complete-record': (call) => page(finishedByTeam(leads(call)), call.query),
  'GET api/v1/aggregation/rank/study-time/team': ranking('minutes'),
  'GET api/v1/aggregation/rank/credit/team': ranking('credit'),
  'GET api/v1/aggregation/rank/course-hour/team': ranking('hour'),
  'GET api/v1/aggregation/rank/integral/team': ranking('points'),
  'GET api/v1/human/member-superior/course-hour-rank': ranking('hour'),
  'GET api/v1/human/member-superior/credit-rank': ranking('credit'),
} satisfies SiteAnswers
