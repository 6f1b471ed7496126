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
import { pointsOf } from '~/local/site/points'
import { bilingual, open, page, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
const UNFINISHED = 1
const all = Object.values

/** 1: whoever is furthest comes first, 2: last. */
const bySort = (sort?: string) => (a: { complete: number; total: number }, b: typeof a) =>
  (a.complete / (a.total || 1) - b.complete / (b.total || 1)) * ({ 1: -1, 2: 1 }[Number(sort)] ?? 0)

const ranking = (perDay: number) => (call: SiteCall) =>
  page(
    teamOf(leads(call))
      .map(({ id, fullName, headPortraitPath }, n) => ({
        id,
        name: fullName,
        headPortraitPath,
        dataTotal: Math.round(perDay * 200 * (1 + ((n * 7) % 11) / 6)),
      }))
      .sort((one, other) => other.dataTotal - one.dataTotal),
    call.query,
  )

export default {
  'GET api/v1/human/center': ({ member }) => ({
    name: member.name,
    fullName: member.fullName,
    organizationId: member.organization.id,
    memberDetail: { headPortraitPath: member.headPortraitPath },
    majoyPosition: { name: member.jobName },
    integralGrade: { gradeName: say('能手', 'Expert') },
  }),
  'GET api/v1/aggregation/student/summary': ({ query, ...call }) => ({
    credit: query.creditRange ? 12 : 36,
    courseHour: query.courseHourRange ? 18 : 64,
    integral: pointsOf(call, call.member.id),
    studyTime: query.studyTimeRange ? 43_260 : 129_660,
  }),
  'GET api/v1/aggregation/superior/summary': (call) => {
    const tasks = teamTasks(leads(call))
    return {
      teamMemNum: teamOf(call).length,
      taskNum: tasks.length,
      toDoTaskNum: tasks.filter(({ waiting }) => waiting.length).length,
    }
  },
  'GET api/v1/knowledge-operation/vip/find-my-vip-cards': (call) => page(ownCardsOf(call), call.query),
  'GET api/v1/human/task/findAppTaskByMonth': (call) => {
    const kinds = String(call.query.type ?? '').split(',')
    return studyTasks(call)
      .filter((task) => isIn(task, UNFINISHED) && kinds.includes(String(task.businessType)))
      .slice(0, Number(call.query.size) || 5)
  },
  'GET api/v1/course-study/course-info/front/recommend-course': open(({ company, query }) =>
    [
      ...all(company.courses).map((thing) => ({ thing, businessType: 0 })),
      ...all(company.subjects).map((thing) => ({ thing, businessType: 2 })),
    ]
      .filter(({ businessType }) => !query.businessType || businessType === Number(query.businessType))
      .map(({ thing: { id, name, cover }, businessType }, n) => ({
        id,
        name,
        businessType,
        coverPath: cover,
        courseTime: businessType ? 0 : 600 + n * 214,
        courseHour: 1 + (n % 3),
        credit: n % 3,
        visits: 340 - n * 23,
      })),
  ),
  'GET api/v1/course-study/course-info/get-subject-course-time': (call) => {
    const { courses } = call.state('study', () => makeStudyBook(call.company))
    return String(call.query.ids)
      .split(',')
      .map((id, n) => ({ id, courseTime: courses.length * 240 + n * 60 }))
  },
  'GET api/v1/human/member/getPositionByMemberId': ({ company, query }) =>
    (JSON.parse(query.memberIds || '[]') as string[]).flatMap((id) => {
      const member = company.members.find((own) => own.id === id)
      return member ? { id, majoyPosition: { name: member.jobName } } : []
    }),
  'GET api/v1/training/student/credit-hour-target/process': ({ query }) =>
    [
      bilingual(
        {
          processes: [
            { type: 1, max: 40, done: 40 },
            { type: 2, max: 20, done: 12 },
            { type: 5, max: 8, done: 8 },
          ],
        },
        { name: ['年度学习目标', 'This year’s target'] },
      ),
      bilingual(
        {
          processes: [
            { type: 3, max: 12, done: 4 },
            { type: 6, max: 10, done: 10 },
          ],
        },
        { name: ['质量月目标', 'Quality month'] },
      ),
    ]
      .map((target) => ({ ...target, startTime: Date.now() - 150 * DAY, endTime: Date.now() + 200 * DAY }))
      .slice(0, Number(query.size) || 3),

  'GET api/v1/human/task/find-new-my-team-member-record': (call) => {
    const { name = '', type, department, sort } = call.query
    const tasksOf = tasksOfAll(call)
    const rows = teamOf(leads(call))
      .filter(({ fullName }) => fullName.includes(name))
      .filter(atLevel(type))
      .filter(inDepartment(call, department))
      .map((member) => ({
        memberId: member.id,
        member: { fullName: member.fullName, majoyPosition: { name: member.jobName } },
        organizationId: member.organization.id,
        organizationName: member.organization.name,
        ...progressOf(tasksOf(member)),
      }))
      .sort(bySort(sort))
    const shown = page(rows, call.query)
    return { ...shown, options: { memberPositions: JSON.stringify(shown.items.map(({ memberId }) => memberId)) } }
  },
  'GET api/v1/course-study/position/front/members-study-progress-status': ({ query }) =>
    Object.fromEntries((JSON.parse(query.memberPositions || '[]') as string[]).map((id) => [id, true])),
  'GET api/v1/human/task-complete-record': (call) => page(finishedByTeam(leads(call)), call.query),
  'GET api/v1/aggregation/rank/study-time/team': ranking(34),
  'GET api/v1/aggregation/rank/credit/team': ranking(0.4),
  'GET api/v1/aggregation/rank/course-hour/team': ranking(0.8),
  'GET api/v1/aggregation/rank/integral/team': ranking(12),
  'GET api/v1/human/member-superior/course-hour-rank': ranking(0.8),
  'GET api/v1/human/member-superior/credit-rank': ranking(0.4),
} satisfies SiteAnswers
