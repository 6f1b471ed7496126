/*
 * Counts a team's visits into the figures that the sample boards show. visitsOf gives one list for
 * half a year; it is narrowed by days, organization, terminal or course and then counted, either
 * as visits or as different members. widgetFigures answers one widget at a time and reads the
 * query for the variant wanted, while boardSlices fills a whole board and reuses several of those
 * answers with the same call. Other figures come from the company's own lists or are set by a
 * simple rule.
 */
import { say, type SiteCall } from '~/local/site/types'
import type { BoardSlices, PopularItem, ReadyChart } from '../boards.types'
import { teamOf } from '@/pages/centre/site/team'
import { countBy, dayOf, hoursOf, members, monthOf, shortDay, TERMINALS, type Visit, visitsOf } from './logins'

const all = Object.values
const MONTH = 30
/**
 * Today is 0, so since(visits, 1) keeps today alone and since(visits, 30) keeps 0 to 29.
 */
const since = (visits: readonly Visit[], days: number) => visits.filter(({ ago }) => ago < days)
/**
 * Oldest first, as a time axis runs: days(3) is [2, 1, 0].
 */
const days = (count: number) => Array.from({ length: count }, (_, n) => count - 1 - n)
/** Whole months, and the one that runs. */
const months = () => [...new Set(days(180).map(monthOf))].slice(1)
/** "2026-09" */
const monthNames = () => months().map((month) => String(month).replace(/(..)$/, '-$1'))
/** So many were held, one a month until now. */
const held = (count: number, figure = 1) => months().map((_, n, all) => (all.length - n <= count ? figure : 0))
/**
 * Largest first; equal totals keep the order in which they were first met.
 */
const ranked = (counts: Map<string, number>) =>
  [...counts].map(([name, total]) => ({ name, total })).sort((one, other) => other.total - one.total)
/**
 * For members whose organization has no entry in CITIES.
 */
const HOME = ['江苏省', '南京市']
/**
 * Keyed by the organization's code, not its id.
 */
const CITIES: Record<string, [province: string, city: string]> = {
  production: ['江苏省', '苏州市'],
  assembly: ['江苏省', '昆山市'],
  quality: ['江苏省', '无锡市'],
  research: ['上海市', '上海市'],
  people: ['江苏省', '南京市'],
  sales: ['浙江省', '杭州市'],
}

/**
 * Counts visits, not members: one member on two devices counts under both.
 */
export function terminals(visits: readonly Visit[]) {
  // The names on the left rely on the order of TERMINALS: pc, app, h5.
  const [pcVisitors, appVisitors, h5Visitors] = TERMINALS.map(
    (terminal) => visits.filter((visit) => visit.terminal === terminal).length,
  )
  return { pcVisitors, appVisitors, h5Visitors }
}

/** The answers of the widgets that ask by themselves. */
export const widgetFigures = {
  // With day "1" there is a row for each month, otherwise one for each of the last 30 days. The
  // field that does not apply is null, because loginsByDay labels a row with day ?? month.
  loginActivityStatus(call: SiteCall): BoardSlices['loginActivityStatus'] {
    const visits = visitsOf(call)
    // memAvg is visits per member who came, to one decimal: 7 visits by 3 members give 2.3. On a
    // day without visits the divisor becomes 1, so the average is 0 and not NaN.
    const row = (own: Visit[]) => ({
      loginMenCnt: members(own),
      memAvg: Number((own.length / (members(own) || 1)).toFixed(1)),
    })
    // month % 100 leaves the month's number: 202605 gives 5.
    return call.query.day === '1'
      ? months().map((month) => ({
          day: null,
          month: month % 100,
          ...row(visits.filter(({ ago }) => monthOf(ago) === month)),
        }))
      : days(MONTH).map((day) => ({ day: dayOf(day), month: null, ...row(visits.filter(({ ago }) => ago === day)) }))
  },
  // Type "1" counts what is held at a set time or sent out, such as exams and classes; any other
  // type counts the stock of material.
  resourceConstruction({ company, query }: SiteCall): BoardSlices['resourceConstruction'] {
    const count = (things: object) => all(things).length
    return query.type === '1'
      ? {
          conductExams: count(company.exams),
          conductLive: count(company.lives) + count(company.liveClasses),
          conductClass: count(company.classes),
          conductResearch: count(company.surveys),
        }
      : {
          effectiveCourse: count(company.courses),
          effectiveSubject: count(company.subjects),
          effectiveExam: count(company.exams),
          effectiveKnow: count(company.knowledge),
        }
  },
  popularStudy(call: SiteCall): PopularItem[] {
    const { company, query } = call
    // The first of each pair is the key under which the answer carries the name.
    const KINDS = [
      ['couresName', company.courses],
      ['subjecName', company.subjects],
      ['examName', company.exams],
      ['className', company.classes],
    ] as const
    // The type is a place in KINDS, 0 to 3; a missing one falls back to courses.
    const [field, things] = KINDS[Number(query.type) || 0]!
    // A visit knows only a course, so the remainder spreads visits over the other lists as well:
    // among 3 exams, a visit to course 7 counts for exam 1. For courses themselves the place stays
    // as it is.
    const counts = countBy(visitsOf(call), ({ course }) => course % all(things).length)
    return all(things)
      .map(({ name }, n) => ({ [field]: name, studyPersonTime: counts.get(String(n)) ?? 0 }))
      .sort((one, other) => Number(other.studyPersonTime) - Number(one.studyPersonTime))
  },
  /** 1: by visits, else by members. */
  orgLoginRank(call: SiteCall) {
    const visits = since(visitsOf(call), MONTH)
    const payload = call.company.organizations
      .map(({ id, name }) => {
        // Each row carries just one of the two totals, so the filter and the sort after it must
        // look at both. Organizations nobody came from are dropped.
        const own = visits.filter(({ member }) => member.organization.id === id)
        return call.query.type === '1'
          ? { orgName: name, totalVisitors: own.length }
          : { orgName: name, totalMemberNum: members(own) }
      })
      .filter(({ totalMemberNum, totalVisitors }) => totalMemberNum || totalVisitors)
      .sort((one, other) => (other.totalVisitors ?? other.totalMemberNum!) - (one.totalVisitors ?? one.totalMemberNum!))
    return { payload }
  },
  loginTerminal: (call: SiteCall) => ({ payload: terminals(since(visitsOf(call), MONTH)) }),
  fansCourse(call: SiteCall) {
    // A visit's course is a place in this list, so the order must be that of company.courses, as
    // in visitsOf.
    const names = all(call.company.courses).map(({ name }) => name)
    const visits = visitsOf(call)
    // Rows are made and ranked by visits; type "2" then replaces each total with the number of
    // different members.
    const rows = ranked(countBy(visits, ({ course }) => names[course]!)).map((row) => ({
      ...row,
      total: call.query.type === '2' ? members(visits.filter(({ course }) => names[course] === row.name)) : row.total,
    }))
    // Sought anew, since after type "2" the first row need not hold the largest total. Bars are
    // measured against it: totals of 40 and 30 give 100 and 75.
    const most = Math.max(...rows.map(({ total }) => total))
    return { payload: rows.map((row) => ({ ...row, percentage: (row.total / most) * 100 })) }
  },
  loginWay(call: SiteCall): ReadyChart {
    const { pcVisitors, appVisitors, h5Visitors } = terminals(since(visitsOf(call), MONTH))
    // Names and counts pair by position: pc visits are drawn under the first way, app under the
    // second, h5 under the third.
    const ways = [say('账号密码', 'Password'), say('短信验证码', 'Text message'), say('企业微信', 'Messenger')]
    return { xAxis: ways, series: { type: 'bar', data: [pcVisitors, appVisitors, h5Visitors], itemStyle: {} } }
  },
  loginTrend(call: SiteCall): ReadyChart {
    const visits = visitsOf(call)
    // One line per terminal. Its points follow months(), as do the labels from monthNames(), so
    // both have the same length and order.
    const series = TERMINALS.map((terminal) => ({
      type: 'line' as const,
      name: terminal.toUpperCase(),
      itemStyle: {},
      data: months().map(
        (month) => visits.filter((one) => one.terminal === terminal && monthOf(one.ago) === month).length,
      ),
    }))
    return { legend: series.map(({ name }) => name), xAxis: monthNames(), series }
  },
  genseeCase({ company }: SiteCall): ReadyChart {
    const name = say('直播场次', 'Live classes')
    // held() marks one event a month, counted back from now: with six months, a count of 2 gives
    // [0, 0, 0, 0, 1, 1]. A count beyond the number of months just fills them all.
    const count = all(company.liveClasses).length + all(company.lives).length
    return {
      legend: [name],
      xAxis: monthNames(),
      series: [{ type: 'bar', name, data: held(count) }],
    }
  },
}

/**
 * Bars for events and a line for people over the same months. The line uses the second axis
 * (yAxisIndex 1), because dozens of people would flatten bars that are 0 or 1 high.
 */
const perMonth = (name: string, other: string, count: number, people: number): ReadyChart => ({
  legend: [name, other],
  xAxis: monthNames(),
  series: [
    { type: 'bar', name, data: held(count) },
    { type: 'line', name: other, yAxisIndex: 1, data: held(count, people) },
  ],
})
/**
 * How many members fall in each band of visits. A band starts above the limit before it and
 * includes its own, so limits must rise, and Infinity closes the last. With [1, 3, 10, Infinity],
 * members with 1, 2, 3 and 12 visits give [1, 2, 0, 1].
 */
const bands = (visits: readonly Visit[], limits: readonly number[]) => {
  // Members without a visit are not in these counts, so no band holds them.
  const counts = [...countBy(visits, ({ member }) => member.id).values()]
  return limits.map((limit, n) => counts.filter((count) => count > (limits[n - 1] ?? 0) && count <= limit).length)
}

/** What all widgets of a board read. */
export function boardSlices(call: SiteCall): BoardSlices {
  const { company } = call
  const visits = visitsOf(call)
  // Both are cut from the same list, so today's visits are also part of the month's.
  const [month, today] = [since(visits, MONTH), since(visits, 1)]
  const own = (id: string) => month.filter(({ member }) => member.organization.id === id)
  // Only those with visits this month. The averages per organization below divide by
  // members(own(id)), which is therefore at least 1.
  const organizations = company.organizations.filter(({ id }) => own(id).length)
  const [people, classes, courses] = [teamOf(call).length, all(company.classes), all(company.courses)]
  const inMonth = { monthMemberNum: members(month), monthVisitors: month.length, dayMemberNum: members(today) }
  const byTerminal = terminals(month)
  const rank = ranked(countBy(month, ({ member }) => member.fullName))
  // Hours for each member who came, not for each in the team.
  const study = { hours: hoursOf(month), each: Number((hoursOf(month) / members(month)).toFixed(1)) }
  const words = [...courses, ...all(company.knowledge)].map(({ name }) => ({ name }))
  // A made-up share from 60 to 89 that depends on the day alone, so it is the same at every call:
  // 0 gives 60, 5 gives 65.
  const finished = (ago: number) => 60 + ((ago * 7) % 30)
  const table = courses.map(({ name }, n) => {
    const ofCourse = month.filter(({ course }) => course === n)
    // In seconds here, while the totals in study are hours. The average is per member, not per
    // visit, and stays 0 for a course nobody opened.
    const studyTime = ofCourse.reduce((sum, { minutes }) => sum + minutes * 60, 0)
    return {
      name,
      studyTime,
      averageStudyTime: Math.round(studyTime / (members(ofCourse) || 1)),
      personTimes: ofCourse.length,
    }
  })
  // Today's visits per member: 1, 2 to 3, 4 to 10, and more. bands returns one count per limit,
  // hence four names.
  const [once, few, more, many] = bands(today, [1, 3, 10, Infinity])
  // The reused answers read this call's query too: without day or type they give daily rows, the
  // stock of material and courses. In loginNumber the four limits and the four labels pair by
  // position, so a new limit needs a new label. Entry types come from a member's place in the
  // company: places 0 to 3 give types 1 to 4, place 4 gives 1 again. Classes end two weeks from
  // now, then three, and so on.
  return {
    areaLoginCase: [...countBy(month, ({ member }) => (CITIES[member.organization.code] ?? HOME).join())].map(
      ([place, totalVisitors]) => {
        // Undoes the join() that made province and city one key to count by; neither may hold a
        // comma.
        const [province = '', city] = place.split(',')
        return { province, city, totalVisitors }
      },
    ),
    orgStudyAnalysis: organizations.map(({ id, name: orgName }) => ({
      orgName,
      studyMemCnt: members(own(id)),
      studyTime: hoursOf(own(id)),
      timeAvg: Number((hoursOf(own(id)) / members(own(id))).toFixed(1)),
      totalVisitors: own(id).length,
    })),
    onlineCount: { count: 2, all: 5, appCount: 3 },
    loginActivityStatus: widgetFigures.loginActivityStatus(call),
    crowdLoginInfo: {
      sex: [
        {
          manLogTimes: month.filter(({ member }) => !member.sex).length,
          womanLogTimes: month.filter(({ member }) => member.sex).length,
        },
      ],
      entryTime: [1, 2, 3, 4].map((entryType) => ({
        entryType,
        entryLogTimes: month.filter(({ member }) => (company.members.indexOf(member) % 4) + 1 === entryType).length,
      })),
      position: ranked(countBy(month, ({ member }) => member.jobName)).map(({ name, total }) => ({
        positionName: name,
        positionLogTimes: total,
      })),
    },
    studyTotal: { studyTotal: { studyMember: members(month), studyTime: study.hours, studyTimeAvg: study.each } },
    resourceConstruction: widgetFigures.resourceConstruction(call),
    popularStudy: widgetFigures.popularStudy(call),
    popularClasses: classes.map(({ name }, n) => ({ className: name, memcnt: people - n * 4 })),
    hotWords: words,

    planOverview: { planOverview: { plannedClassCnt: classes.length, ratio: 0.5, unplannedClassCnt: 0 } },
    planImplementation: organizations.map(({ name }, n) => ({
      orgName: name,
      projectCnt: 1 + (n % 2),
      ratio: n % 2 ? 0.5 : 1,
    })),
    classesAndMembers: { startedClassNum: classes.length, todayStartedClassNum: 0, trainingMemberNum: people },
    inProgressClasses: classes.map(({ name }, n) => ({
      name,
      studentTotal: people - n * 4,
      endTime: Date.now() + (n + 2) * 7 * 86_400_000,
    })),
    trainingOverview: {
      trainingOverview: { implementCnt: classes.length, classMemCnt: people, classMemTime: people * 8 },
    },
    organizeTraining: organizations.map(({ id, name }, n) => ({
      orgName: name,
      implementCnt: 1 + (n % 2),
      classMemTime: members(own(id)) * 8,
    })),

    loginCase: inMonth,
    monthlyLoginCase: { total: inMonth, dayMemberNum: inMonth.dayMemberNum },
    loginRate: { activeRate: `${Math.round((inMonth.monthMemberNum / people) * 100)}%` },
    loginFrequency: widgetFigures.loginTrend(call),
    preLoginRank: rank.map(({ name, total }) => ({ memberName: name, totalVisitors: total })),
    loginNumber: bands(month, [10, 30, 60, Infinity]).map((count, n) => ({
      [[say('1-10 次', '1-10'), say('11-30 次', '11-30'), say('31-60 次', '31-60'), say('60 次以上', 'over 60')][n]!]:
        count,
    })),
    loginToday: { numberPeoples: members(today), numberVisitors: today.length },
    loginTodayVisits: {
      pcVisits: terminals(today).pcVisitors,
      visitsSum: today.length,
      appVisits: terminals(today).appVisitors,
    },
    entryDistribution: {
      loginTerminal: byTerminal,
      loginNumber: { part1MemberNum: once!, part2MemberNum: few!, part3MemberNum: more!, part4MemberNum: many! },
    },

    fansActivity: [...all(company.surveys), ...all(company.exams)].map(({ name }, n) => ({
      name,
      total: people * 3 - n * 2,
    })),
    train: [
      { name: 'mrl.412834112026578944', value: classes.length },
      { name: 'mrl.423708728777379840', value: people },
    ],
    exam: [
      { name: 'mrl.105054', value: all(company.exams).length },
      { name: 'mrl.204177', value: people },
    ],
    gensee: [{ name: 'mrl.105059', value: all(company.lives).length + all(company.liveClasses).length }],
    course: [
      { name: 'mrl.105055', value: courses.length },
      { name: 'mrl.114255', value: month.length },
    ],
    examCase: perMonth(say('考试场次', 'Exams'), say('参考人数', 'Members'), all(company.exams).length, people),
    trainCase: perMonth(say('开班数', 'Classes'), say('参训人数', 'Members'), classes.length, people),
    courseStudyData: {
      total: {
        studyMember: members(month),
        personTimes: month.length,
        studyTime: study.hours,
        averageStudyTime: study.each,
      },
      table,
    },

    dashTextCoursse: { total: courses.length },
    dashTextLearn: { total: visits.length },
    dashColumnCourse: days(14).map((ago) => ({ [shortDay(ago)]: `${finished(ago)}%` })),
    dashLineLearn: days(MONTH).map((day) => ({
      time: shortDay(day),
      total: month.filter(({ ago }) => ago === day).length,
    })),
    dashHot: words,
    hotCategory: all(company.subjects).map(({ name }) => ({ name })),
    dashRank: organizations.map(({ name }, n) => ({ name, total: 24 - n * 3 })),
    dashCourseSatisfaction: [{ [say('视频', 'Video')]: 9 }, { PDF: 5 }, { [say('音频', 'Sound')]: 3 }, { H5: 2 }],
    dashLineCourse: [
      { [`0-10${say('分钟', 'min')}`]: '25%' },
      { [`10-30${say('分钟', 'min')}`]: '50%' },
      { [`30${say('分钟以上', 'min or more')}`]: '25%' },
    ],
    dashCourseTime: [
      { [say('10 分钟以内', 'Under 10 min')]: 2 },
      { [say('10-30 分钟', '10-30 min')]: 4 },
      { [say('30 分钟以上', 'Over 30 min')]: 2 },
    ],
    dashColumnLearn: [41, 28, 12, 6, 2, 1].map((count, n) => ({ [`grade ${n + 1}`]: count })),
    dashShare: { download: { total: 86 }, collection: { total: 143 }, shareShare: { total: 57 } },
  }
}
