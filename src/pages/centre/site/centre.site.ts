/*
 * Answers the requests of the member centre. Credits, points, studies and activities are worked
 * out on each call from the books of the local site, and only what members do here is kept:
 * exchanges write spent and exchanged, giving up a study writes givenUp, and later answers read
 * both back through bookOf. Answers about another member go through memberOf first, which refuses
 * unknown ids, while the others use call.member. Lists are filtered as a whole and only then
 * handed to page with the query.
 */
import type { Activity, FigureRecord, FlowRecord, IntegralAspect, StudyItem } from '../shared/centre.api'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { makeLiveBook, timesOf } from '@/pages/live/site/liveBook'
import { issued } from '@/pages/record/site/certificates.site'
import { coursesDuring } from '@/pages/record/site/studied'
import { passedExam, stateOf } from '~/local/site/progress'
import { centrePages } from '~/packages/center-components/site/centrePages'
import { canvasRelations } from '~/packages/low-code/site/pages/canvas'
import { introductionOf } from '~/packages/center-components/site/lecturerBook'
import { earned, earningsOf, EXCHANGES } from '~/local/site/credits'
import { bookPoints, earnedPoints, levelOf, pointLevels, pointsEntries, pointsOf } from '~/local/site/points'
import { periodOf } from '~/local/site/periods'
import { secondsOf, startOf } from '~/local/site/studies'
import { type GuestCall, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

/**
 * What members did here: points spent, studies given up. `pages`: what the company composed for "me"; without any, members
 * find their own entries there.
 */
export const makeCentreBook = () => ({
  spent: new Map<string, number>(),
  exchanged: new Set<string>(),
  givenUp: new Set<string>(),
  pages: centrePages(),
})
/**
 * What one request writes another has to find again, so whoever needs this book must ask under the
 * same key 'centre'.
 */
const bookOf = ({ state }: Pick<GuestCall, 'state'>) => state('centre', makeCentreBook)

/**
 * memberId wins over ids, and ids is compared as one whole id. Without a match refuse ends the
 * request, which is why callers take fields from the result unchecked.
 */
const memberOf = ({ company, query }: SiteCall) =>
  company.members.find(({ id }) => id === (query.memberId ?? query.ids)) ??
  refuse(30117, say('该成员不存在', 'There is no such member'))
/**
 * Both ends are inclusive, and a missing or empty one leaves its side open. The query holds text,
 * hence Number: with "1000" and "2000", records of 1000 and 2000 stay and one of 2001 goes.
 */
const inSpan = <T extends { createTime: number }>(records: readonly T[], { startTime, endTime }: GuestCall['query']) =>
  records.filter(
    ({ createTime }) => (!startTime || createTime >= Number(startTime)) && (!endTime || createTime <= Number(endTime)),
  )

/**
 * Callers narrow these rows by time afterwards, so maxScore is the same on each row and doesn't
 * depend on the span that was asked for.
 */
function flow(call: SiteCall): FlowRecord[] {
  const maxScore = mostPointsOf(call)
  return pointsEntries(call, call.member.id).map(({ id, score, reason, createTime }) => ({
    id,
    score,
    createTime,
    ruleName: say(...reason),
    typeStr: say('学习', 'Study'),
    maxScore,
  }))
}
/** Whatever was earned, spent or not. */
export const mostPointsOf = (call: SiteCall): number => earnedPoints(call, call.member.id)

/** Credits or hours in a span of time. The total is that of all kinds, whichever is in front. */
function figureRecords(call: SiteCall) {
  const { type, standard } = call.query
  // Anything but 'hour' counts as credit, a missing type included. The name picked here is then
  // the key by which earnings are filtered, summed and shown as score.
  const figure = type === 'hour' ? 'hour' : 'credit'
  // An earning without the chosen figure drops out: one with 2 hours and 0 credits is listed for
  // hours only.
  const rows = inSpan(earningsOf(call, call.member.id), call.query).filter((earning) => earning[figure])
  // Has to come before the filter on standard: with 3 credits of one standard and 2 of another the
  // total stays 5, though asking for the first lists just the 3.
  const total = rows.reduce((sum, earning) => sum + earning[figure], 0)
  return {
    ...page(
      rows
        .filter((earning) => !standard || earning.standard === standard)
        .map(({ id, name, type, createTime, [figure]: score }): FigureRecord => ({
          id,
          name,
          type,
          createTime,
          score,
        })),
      call.query,
    ),
    total,
    available: figure === 'credit' ? total : undefined,
  }
}

/**
 * Ids come from the position in the list, so a new entry belongs at the end if the others are to
 * keep theirs. state is compared whole with activityStatus, so '0,1' is one value here and not
 * two.
 */
const activities = (call: SiteCall): (Activity & { state: string })[] => {
  const { exams, surveys, classes, lives, liveClasses } = call.company
  // Once stateOf gives 2 the exam moves from '0,1' to 'completed'.
  const exam = (thing: typeof exams.safety) =>
    [1, thing, stateOf(call, call.member.id, thing.id) === 2 ? 'completed' : '0,1'] as const
  // The times are those of the live book if it knows the id, otherwise those of periodOf. Type 1
  // alone gets examTimes, the number of attempts so far, and type 7 alone gets businessType 2.
  return (
    [
      exam(exams.safety),
      exam(exams.quality),
      [3, surveys.needs, '0,1'],
      [4, Object.values(classes)[0]!, '0,1'],
      [5, liveClasses.excel, '2'],
      [7, lives.strategy, '0,1'],
      [3, surveys.canteen, 'archiver'],
    ] as const
  ).map(([type, { id, name, cover }, state], n) => ({
    id: makeId('activity', n),
    businessId: id,
    businessType: type === 7 ? 2 : 1,
    type,
    name,
    coverPath: cover,
    ...(timesOf(call.state('live rooms', makeLiveBook).get(id)) ?? periodOf(call.company, id)),
    examTimes: type === 1 ? call.state('exams', makeExamBook).attemptsOf(id, call.member.id).length : undefined,
    state,
  }))
}

/**
 * The texts leave gaps for the numbers, and their order differs. The first rule reads "gives 10
 * points, up to 5 times a day", score before number; the second reads "liked 10 times gives 5
 * points", number before score.
 */
const aspects = (): IntegralAspect[] => [
  {
    aspectType: 'study',
    aspectDesc: say('学习', 'Study'),
    ruleList: [
      {
        ruleKey: 'study_course',
        descFirst: say('完成一门课程得', 'Each course finished gives'),
        descSecond: say('积分，每天最多', 'points, up to'),
        descThird: say('次', 'times a day'),
        ruleScore: 10,
        ruleNum: 5,
      },
    ],
  },
  {
    aspectType: 'bar',
    aspectDesc: say('知识圈', 'Community'),
    ruleList: [
      {
        ruleKey: 'bar_praise_num',
        descFirst: say('内容被赞', 'A post liked'),
        descSecond: say('次得', 'times gives'),
        descThird: say('积分', 'points'),
        ruleScore: 5,
        ruleNum: 10,
      },
      { ruleKey: 'user_get_most', descFirst: '', descSecond: '', ruleScore: null },
    ],
  },
]
/**
 * What each member can exchange in all, counted in units of num and not in points. After 5 are
 * spent 7 are left, and a request for 8 is refused because 13 exceeds 12.
 */
const AVAILABLE = 12

export default {
  // Supervisors have pages that the company made on the canvas.
  'GET api/v1/system/page-config/front/center': (call) =>
    call.member.roles.includes('director')
      ? { id: makeId('centre', 1), category: 2, pageRelation: canvasRelations() }
      : {
          id: makeId('centre', 0),
          category: 1,
          pageRelation: bookOf(call).pages.map(({ id }) => ({ canvasPageConfigId: id })),
        },
  'GET api/v1/system/page-config/:id': (call) => ({
    id: call.params.id,
    category: 1,
    pageRelation: bookOf(call).pages.map(({ id }) => ({ canvasPageConfigId: id })),
  }),

  'GET api/v1/system/page/batch': (call) =>
    bookOf(call).pages.filter(({ id }) =>
      String(call.query.ids ?? '')
        .split(',')
        .includes(id),
    ),

  'GET api/v1/human/member/other/detail': (call) => {
    const { fullName, organization, headPortraitPath } = memberOf(call)
    return { fullName, organization, memberDetail: { headPortraitPath } }
  },
  'GET api/v1/course-study/course-study-progress/other/history-and-now-duration': (call) => {
    const { id } = memberOf(call)
    // The pair is the time before this year, then this year. With 50,000 seconds in all and 8,000
    // since January it is [42,000, 8,000]; the two must add up to the whole.
    const ofYear = secondsOf(call, id, startOf('year'))
    return { studyTime: [secondsOf(call, id) - ofYear, ofYear] }
  },
  'GET api/v1/system/credit/detail-hour-other': (call) => ({
    courseHourResult: { totalHour: earned(call, memberOf(call).id, 'hour') * 3600 },
    totalScore: earned(call, memberOf(call).id, 'credit'),
  }),
  'GET api/v1/system/integral-result/other/grade': (call) => ({ totalScore: pointsOf(call, memberOf(call).id) }),
  'GET api/v1/system/certificate-record/other/count': (call) => issued({ ...call, member: memberOf(call) }).length,
  'GET api/v1/human/person-page/my-latest-news': (call) => {
    // coursesDuring works for call.member, so the member looked at is put in that place below.
    const member = memberOf(call)
    const COURSE = 1
    const EXAM = 3
    // Ids are given after sorting, so they name a place in the list and not a lasting entry: the
    // newest is number 0 each time.
    return page(
      [
        ...coursesDuring({ ...call, member }).map(
          ({ name, lastAccessTime }) => [COURSE, name, lastAccessTime] as const,
        ),
        ...Object.values(call.company.exams).flatMap(({ id, name }) => {
          // An exam that wasn't passed gives an empty list, which flatMap drops. A pass without a
          // time counts as 0 and sorts last.
          const passed = passedExam(call, member.id, id)
          return passed ? [[EXAM, name, passed.submitTime ?? 0] as const] : []
        }),
      ]
        .sort(([, , one], [, , other]) => other - one)
        .map(([bussinessType, bussinessName, createTime], n) => ({
          id: makeId('lately', n),
          bussinessType,
          bussinessName,
          createTime,
        })),
      call.query,
    )
  },
  'GET api/v1/training/lecturer/find-by-member': (call) => {
    const { id, lecturerId, fullName, organization, headPortraitPath } = memberOf(call)
    // A member without a lecturerId is shown under the member id. The spread of a false condition
    // adds nothing, so the two counts are absent, not 0, for everybody but the fourth member.
    return {
      id: lecturerId ?? id,
      member: { fullName },
      organizationName: organization.name,
      headPortraitPath,
      // Not every lecturer is counted.
      ...(id === call.company.members[3]!.id && { courseNum: 8, avgScore: 92 }),
      lectureLevel: { name: say('高级讲师', 'Senior lecturer') },
      content: introductionOf(call, id).plain,
      contentRich: introductionOf(call, id).rich,
    }
  },
  'GET api/v1/training/ftwof/lecturer-ftowf-course': ({ company, query }) =>
    page(
      Object.values(company.classes).map(({ id, name, cover }) => ({ id, name, coverPath: cover })),
      query,
    ),

  'GET api/v1/system/credit/front/records': figureRecords,
  'GET api/v1/history/credit/front/records': figureRecords,
  'GET api/v1/course-study/course-study-progress/personCourse-list': (call) =>
    page<StudyItem>(
      [...Object.values(call.company.courses), ...Object.values(call.company.subjects)]
        .map(({ id, name, cover }, n): StudyItem => {
          // Rows are numbered before the filter below, so an id stays with its study whatever is
          // filtered or given up. Courses come first in the joined list, so the 8 has to match
          // their number. Only studies not begun can be given up, and of those every third place:
          // 0, 3, 6.
          const finishStatus = stateOf(call, call.member.id, id)
          return {
            id: makeId('study', n),
            courseId: id,
            courseInfo: { name, cover, businessType: n < 8 ? 0 : 2 },
            finishStatus,
            canGiveUp: !finishStatus && n % 3 === 0,
          }
        })
        .filter(
          ({ id, courseInfo, finishStatus }) =>
            !bookOf(call).givenUp.has(`${call.member.id} ${id}`) &&
            (!call.query.businessType || courseInfo?.businessType === Number(call.query.businessType)) &&
            (!call.query.finishStatus || finishStatus === Number(call.query.finishStatus)),
        ),
      call.query,
    ),
  'DELETE api/v1/course-study/course-register/front/:id': (call) => {
    // The id is that of the row in the list, not of the course. With the member's id in the key,
    // the study stays visible to others.
    bookOf(call).givenUp.add(`${call.member.id} ${call.params.id}`)
  },
  'GET api/v1/human/activity/front/mine': (call) =>
    page(
      activities(call).filter(
        ({ state, type }) =>
          state === call.query.activityStatus &&
          (!call.query.type || call.query.type.split(',').includes(String(type))),
      ),
      call.query,
    ),
  'GET api/v1/history/activity/front/mine': (call) =>
    page(
      activities(call).filter(({ state }) => state === 'archiver'),
      call.query,
    ),

  'GET api/v1/system/integral-result/grade': (call) => ({
    maxScore: mostPointsOf(call),
    totalScore: pointsOf(call, call.member.id),
    gradeName: levelOf(call, call.member.id).gradeName,
  }),
  'GET api/v1/system/integral-rule/front/aspects': aspects,
  'GET api/v1/system/integral-rule/front/levels': pointLevels,
  'GET api/v1/system/integral-exchange/front/rules': () =>
    EXCHANGES.map(({ price }) => ({ status: 1, integral: price })),
  'GET api/v1/system/integral-exchange/front/available': (call) =>
    Math.max(0, AVAILABLE - (bookOf(call).spent.get(call.member.id) ?? 0)),
  'POST api/v1/system/integral-exchange/front': (call) => {
    // Each check comes before the first write, so a refused exchange leaves nothing behind and can
    // be sent again with the same requestId.
    const { spent, exchanged } = bookOf(call)
    // Sent again, because its answer got lost.
    const mark = `${call.member.id} ${call.body.requestId}`
    // Has to precede the check of the allowance: the first sending may have used it up, and the
    // repeat would then be refused although it had worked.
    if (exchanged.has(mark)) return
    // Written as a negation so that a missing or unreadable number is caught too: NaN > 0 is
    // false, just as for 0 and -1.
    if (!(Number(call.body.num) > 0)) refuse(30131, say('兑换数量不正确', 'Not a number to change'))
    const total = (spent.get(call.member.id) ?? 0) + Number(call.body.num)
    if (total > AVAILABLE) refuse(30130, say('积分不足', 'Not enough points'))
    // An unknown type falls back to the first exchange. The cast only satisfies the compiler.
    const { price, begin, reason } = EXCHANGES[Number(call.body.type) as 0] ?? EXCHANGES[0]
    // Spending is an entry with a negative score: at a price of 100, a num of 3 books -300.
    bookPoints(call, call.member.id, {
      key: `${begin}${call.body.requestId}`,
      score: -price * Number(call.body.num),
      reason,
    })
    spent.set(call.member.id, total)
    exchanged.add(mark)
  },
  'GET api/v1/system/integral-detail/person-list-record': (call) => page(inSpan(flow(call), call.query), call.query),
  'GET api/v1/history/person/person-list': (call) => page(inSpan(flow(call), call.query), call.query),
} satisfies SiteAnswers
