/*
 * Answers the requests about a member's study record: study time, studied and pushed courses,
 * collected things, groups and subordinates. The default export ties each method and path to a
 * handler that takes the call, and the handlers for lists hand their rows to `page` together with
 * the query. Study time comes from `coursesDuring`, finish states from `stateOf`. The collections
 * live in `call.state`, so they are shared between members and have to be filtered by member.
 */
import type { PushedItem } from '../pushed/talent.api'
import { isNewcomer } from '~/local/site/histories'
import { countSections, stateOf } from '~/local/site/progress'
import { coursesDuring, type LearnedRow } from './studied'
import { fromNow, bilingual, makeId, page, type SiteAnswers, type SiteCall } from '~/local/site/types'

/** Eight digits in the servers' time zone. */
const dayStart = (day: string) => Date.parse(`${day.slice(0, 4)}-${day.slice(4, 6)}-${day.slice(6)}T00:00:00+08:00`)
/**
 * The last day counts in full. `coursesDuring` leaves out its upper end, so a day is added:
 * 20250310 to 20250310 runs from that midnight to the next one. A missing day leaves its side
 * open.
 */
const during = (call: SiteCall): LearnedRow[] => {
  const { startTime, endTime } = call.query
  return coursesDuring(call, startTime ? dayStart(startTime) : 0, endTime ? dayStart(endTime) + 86_400_000 : Infinity)
}
/**
 * The app's share is what remains of the total, so both shares always add up to it: 100 seconds
 * with 30 at a computer leave 70. No rows give zeros.
 */
const sum = (rows: LearnedRow[]) => {
  const [studyTime, pcStudyTime] = [
    rows.reduce((all, row) => all + row.studyTotalTime, 0),
    rows.reduce((all, row) => all + row.pcTime, 0),
  ]
  return { studyTime, pcStudyTime, appStudyTime: studyTime - pcStudyTime }
}
/**
 * Name and cover move into `courseInfo`, and `pcTime` is bound to `_` just to keep it out of the
 * answer. The order of the rows stays as `coursesDuring` sorted them.
 */
const listed = (rows: LearnedRow[], call: SiteCall) =>
  page(
    rows.map(({ name, cover, pcTime: _, ...row }) => ({
      ...row,
      courseInfo: { id: row.courseId, name, cover, businessType: 0 },
    })),
    call.query,
  )

interface Collected {
  id: string
  businessId: string
  memberId: string
  businessType?: number
  collectName?: string
  createTime?: number
  type?: number
  resourceId?: string
}
/** The same list that the collect button writes to. Each member begins with a few things. */
function collections(call: SiteCall): Collected[] {
  const { company, member, query } = call
  const all = call.state('collected', () => [] as Collected[])
  // Who has had the first things is noted apart from the list itself, so a member whose list has
  // become empty isn't given them again. Newcomers aren't noted, so they can still get them once
  // they no longer count as new.
  const begun = call.state('collectionsBegun', () => new Set<string>())
  if (!begun.has(member.id) && !isNewcomer(member)) {
    begun.add(member.id)
    const { courses, subjects, liveClasses, knowledge } = company
    const things = [
      [1, courses.english],
      [1, courses.drawing],
      [2, subjects.digital],
      [5, liveClasses.excel],
      [7, knowledge.manual],
      [7, knowledge.book],
    ] as const
    // `n` runs from 0 to 5, so the first thing dates from nine days ago and the last from four.
    // Sorted by time, the last one therefore comes first.
    all.unshift(
      ...things.map(([businessType, thing], n) => ({
        id: makeId(`collection ${member.name}`, n),
        businessId: thing.id,
        memberId: member.id,
        businessType,
        /** In the language of whoever looks. */
        get collectName() {
          // Read from the thing at each access, because the record outlives the call that made it.
          // Spreading the record into a new object would fix the name at that moment.
          return thing.name
        },
        createTime: fromNow(-(9 - n) * 86_400_000),
        ...(businessType === 7 && { type: 1, resourceId: thing.id }),
      })),
    )
  }
  // `Number` lets a type given as text match one given as a number. A missing type becomes NaN,
  // which equals nothing, so a query without `businessType` gets an empty list.
  const mine = all.filter(
    ({ memberId, businessType }) => memberId === member.id && Number(businessType) === Number(query.businessType),
  )
  // The time is written to the stored record itself, so it stays the same at the next look. The
  // sort below needs a number in each record.
  for (const record of mine) record.createTime ??= Date.now()
  // `filter` made a new array, so sorting it leaves the shared list in its order.
  return mine.sort((a, b) => b.createTime! - a.createTime!)
}

/**
 * The order matters: `pushed` marks the first two keys of a list as required, here safety and
 * machine.
 */
const DUTY = ['safety', 'machine', 'quality', 'lean'] as const
const GROUP = ['talk', 'english', 'welcome'] as const
/**
 * Without `query`, so the exported progress functions can also be called where there is no request
 * query at hand.
 */
type Asked = Pick<SiteCall, 'company' | 'member' | 'state'>
/**
 * The courses come in the order of the keys, then the foreman subject, which is never required.
 * `DUTY` thus gives five items and `GROUP` four.
 */
function pushed(call: Asked, keys: readonly (keyof SiteCall['company']['courses'])[]): PushedItem[] {
  const { courses, subjects } = call.company
  return [
    ...keys.map((key, n): PushedItem => ({
      businessId: courses[key].id,
      businessName: courses[key].name,
      businessType: 1,
      require: n < 2 ? 1 : 0,
      coverPath: courses[key].cover,
      finishStatus: stateOf(call, call.member.id, courses[key].id),
    })),
    {
      businessId: subjects.foreman.id,
      businessName: subjects.foreman.name,
      businessType: 2,
      require: 0,
      coverPath: subjects.foreman.cover,
      finishStatus: stateOf(call, call.member.id, subjects.foreman.id),
    },
  ]
}
/**
 * The keys are fixed when the table below is built; the call comes with each request. Without a
 * `finishStatus` in the query everything passes, while the text '0' isn't empty and so does filter
 * for state 0.
 */
const pushedPage = (keys: typeof DUTY | typeof GROUP) => (call: SiteCall) =>
  page(
    pushed(call, keys).filter(
      ({ finishStatus }) => !call.query.finishStatus || finishStatus === Number(call.query.finishStatus),
    ),
    call.query,
  )
/**
 * Counts over the same items that `pushedPage` lists, before its filter. With `DUTY` and two items
 * in state 2 it gives 2 of 5.
 */
const progress = (keys: typeof DUTY | typeof GROUP) => (call: Asked) => {
  const items = pushed(call, keys)
  return { finishNum: items.filter(({ finishStatus }) => finishStatus === 2).length, totalNum: items.length }
}
export const [dutyProgress, groupProgress] = [progress(DUTY), progress(GROUP)]
/**
 * One row for each id between commas, in the order asked: 'a,b' gives the counts of a, then of b.
 */
const sections = (call: SiteCall) =>
  String(call.query.ids ?? '')
    .split(',')
    .map((id) => ({ id, ...countSections(call, call.member.id, id) }))
/**
 * Both groups show the same progress, since both rest on `GROUP`. The year is taken at each call.
 */
const groups = (call: SiteCall) => {
  const year = new Date().getFullYear()
  return page(
    [
      bilingual(
        { businessId: makeId('tag', 0), pushTime: fromNow(-5 * 86_400_000), ...groupProgress(call) },
        { businessName: [`新员工 / ${year} 秋`, `Newcomers / autumn ${year}`] },
      ),
      bilingual(
        { businessId: makeId('tag', 1), pushTime: fromNow(-40 * 86_400_000), ...groupProgress(call) },
        { businessName: ['安全志愿者', 'Safety volunteers'] },
      ),
    ],
    call.query,
  )
}

function subordinates({ company, member, query }: SiteCall) {
  // Others than directors get an empty page, not an error.
  if (!member.roles.includes('director')) return page([], query)
  // Directors don't see themselves. Without a name in the query nobody else is left out.
  const below = company.members.filter(({ id, fullName }) => id !== member.id && fullName.includes(query.name ?? ''))
  return page(
    below.map(({ id, fullName, organization }) => ({
      memberId: id,
      memberName: fullName,
      organizationName: organization.name,
    })),
    query,
  )
}

/**
 * The archive's paths and the ordinary ones share `during`, so both give the same times and
 * courses for the same span.
 */
export default {
  // These are asked for with a slash at their beginning.
  'GET api/v1//history/person/study-time-summary': (call) => sum(during(call)),
  'GET api/v1//history/course-study-progress/person-courselog': (call) => listed(during(call), call),
  'GET api/v1//course-study/job/front/job-study': pushedPage(DUTY),
  'GET api/v1//course-study/tag/front/tag-study': pushedPage(GROUP),
  'GET api/v1//course-study/job/front/job-study-progress': dutyProgress,
  'GET api/v1//course-study/subject-progress/course-section-study-number': sections,
  'GET api/v1//course-study/course-study-progress/course-section-study-number': sections,

  'GET api/v1/course-study/person/study-time-summary': (call) => sum(during(call)),
  'GET api/v1/course-study/course-study-progress/person-courselog': (call) => listed(during(call), call),
  'GET api/v1/course-study/tag/front/tag-study-list': groups,
  'GET api/v1/course-study/tag-manage/current-study/detail-count': groupProgress,
  'GET api/v1/history/course-study-progress/course-section-study-number': () => [],
  'GET api/v1/system/collect/front/mine': (call) => page(collections(call), call.query),
  'GET api/v1/human/member/front/subordinates': subordinates,
} satisfies SiteAnswers
