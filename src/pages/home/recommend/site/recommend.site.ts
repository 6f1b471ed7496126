/*
 * Answers the requests of the recommendation page from the records of a made company. Rows are
 * built anew for each request out of the company's things, mixed by kind, given a topic in turn
 * and then cut to the page asked for. What a member saves goes into a shared map of interests, and
 * the next list is filtered by it. Start times, deadlines and follows come from the books of the
 * other sites, so a row agrees with the page it opens.
 */
import { visitsOf, visitsTo } from '../../site/visits'
import { fromNow, makeId, refuse, type Company, type SiteAnswers, type SiteCall, type Thing } from '~/local/site/types'
import { expertRecord } from '@/pages/ask/site/experts.site'
import { bookOf } from '@/pages/classes/site/classBook'
import { makeLiveBook } from '@/pages/live/site/liveBook'
import { makeMatchBook } from '@/pages/match/site/matchBook'
import { periodOf } from '~/local/site/periods'
import { followsOf } from '~/packages/center-components/site/follows'

const HOUR = 3_600_000
const types = ({ company: { topics } }: Pick<SiteCall, 'company'>) =>
  [topics.digital, topics.leadership].map(({ name }, n) => ({ id: makeId('topicType', n), name }))
/**
 * All tags belong to the first of the two groups. Their counts rise by 7: 12, 19, 26.
 */
const tagsOf = (company: Company) =>
  Object.values(company.topics).map(({ id, name }, n) => ({
    id,
    name,
    typeId: makeId('topicType', 0),
    usedCount: 12 + n * 7,
  }))

/** What members have chosen. The production head has done so long ago; everybody else is new here. */
export const makeInterests = ({ members, topics }: Company) =>
  new Map([[members[1]!.id, { column: '[4,8]', topicIds: Object.values(topics).map(({ id }) => id) }]])
/**
 * Gives the member's record itself, not a copy: the save routes write into it and later requests
 * see the change. Whoever has none yet gets an empty one on first use.
 */
const own = ({ state, member }: SiteCall) => {
  const interests = state('interests', makeInterests)
  if (!interests.has(member.id)) interests.set(member.id, { column: '', topicIds: [] })
  return interests.get(member.id)!
}

/**
 * A negative count lies in the past: the second course (`n` 1) gets -1 * 9 - 1, so it came out ten
 * hours ago.
 */
const hours = (count: number) => fromNow(count * HOUR)
/** By `cateid`: what is recommended, and how such rows name their fields. Times are those of the things' own pages. */
const kinds = ({
  company,
  state,
}: SiteCall): [cateid: string, things: Record<string, Thing>, more: (thing: Thing, n: number) => object][] => [
  ['1', company.courses, (_, n) => ({ visits: visitsOf(n), publishTime: hours(-n * 9 - 1) })],
  // The last one can only be studied on a computer.
  [
    '2',
    company.subjects,
    ({ id }, n) => ({
      visits: visitsTo(company, id),
      publishTime: hours(-30 - n * 50),
      publishClient: id === company.subjects.digital.id ? 2 : 0,
    }),
  ],
  [
    '3',
    { ...company.lives, ...company.liveClasses },
    ({ id, name, description }, n) => {
      // Each live and live class must have its entry in the live book; one without would break the
      // whole list, not just its own row.
      const { startTime, status } = state('live rooms', makeLiveBook).get(id)!
      return { subject: name, genseeDesc: description, viewNumber: 86 - n * 8, startTime, status }
    },
  ],
  ['4', company.knowledge, (_, n) => ({ browseCount: 140 - n * 21, publishTime: hours(-70 * (n + 1)) })],
  [
    '5',
    company.competitions,
    ({ id, description }) => ({
      content: description,
      visits: 64,
      registEnd: state('competitions', makeMatchBook).competitions.find((one) => one.id === id)?.registEnd,
    }),
  ],
  [
    '6',
    company.exams,
    ({ id, description }, n) => ({
      subText: description,
      joinPersonTime: 58 - n * 9,
      applicantEndTime: periodOf(company, id).endTime,
    }),
  ],
  ['7', company.surveys, ({ id }) => ({ viewNumber: 47, endTime: periodOf(company, id).endTime })],
  [
    '8',
    company.classes,
    ({ id, name, description }) => ({
      className: name,
      trainContentText: description,
      viewNumber: 33,
      registerEndTime: bookOf({ state }).infoOf(id).registerEndTime,
    }),
  ],
  [
    '9',
    company.questions,
    ({ name, description }, n) => ({ title: name, contentTxt: description, browseNum: 29, publishTime: hours(-n - 2) }),
  ],
  [
    '11',
    company.articles,
    ({ name, description }, n) => ({
      title: name,
      contentText: description,
      readNum: 71,
      publishTime: hours(-n * 4 - 1),
    }),
  ],
]
/**
 * Surveys and questions get an empty cover path, so the list also has rows without a picture.
 */
const WITHOUT_COVER = ['7', '9']
/**
 * `place` is a thing's position within its own kind. Sorting by it puts the first of each kind in
 * front, then the second ones, and as the sort is stable the kinds keep their order within a
 * place. Topics are dealt out only after that: with four topics, rows 0, 4 and 8 share one. Adding
 * a thing can therefore shift the topics of the rows behind it.
 */
function rowsOf(call: SiteCall) {
  const topics = Object.values(call.company.topics)
  const rows = kinds(call).flatMap(([cateid, things, more]) =>
    Object.values(things).map((thing, n) => ({
      id: thing.id,
      itemid: thing.id,
      cateid,
      name: thing.name,
      description: thing.description,
      coverPath: WITHOUT_COVER.includes(cateid) ? '' : thing.cover,
      place: n,
      ...more(thing, n),
    })),
  )
  // One of each kind after another, as a member would want them.
  return rows
    .sort((a, b) => a.place - b.place)
    .map(({ place: _, ...row }, n) => ({ ...row, topicId: topics[n % topics.length]!.id }))
}
/**
 * Query values are texts and are made numbers first, as "10" + "10" would be "1010". Start 10 with
 * size 10 gives rows 10 to 19, while `recordCount` counts the rows before the cut.
 */
const from = <T>(rows: T[], { start, pageSize }: Record<string, string>) => ({
  items: rows.slice(Number(start), Number(start) + Number(pageSize)),
  recordCount: rows.length,
})

const experts = ({ company }: Pick<SiteCall, 'company'>) => company.members.filter(({ expertId }) => expertId)
/**
 * An empty text passes; it is how a member saves that nothing is chosen.
 */
const text = (value: unknown) => (typeof value === 'string' ? value : refuse(400, 'a text is missing', 400))

export default {
  'GET api/v1/aggregation/recommend/list': (call) => {
    const { query, company } = call
    // `bType` travels as JSON text within the query. With a `businessType` of 2 the list holds
    // just rows of `cateid` "2", whatever the member's interests.
    const { businessType, sceneType } = JSON.parse(query.bType!) as { businessType?: number; sceneType: string }
    const { topicIds } = own(call)
    const all = rowsOf(call)
    const isRanking = query.type === '3'
    // Only the general recommendations leave out what the member has no interest in.
    const wanted = all.filter(({ cateid, topicId }) =>
      businessType === undefined ? isRanking || topicIds.includes(topicId) : cateid === String(businessType),
    )
    // The welcome course is pinned on the first page of the general recommendations. It is taken
    // out of their ordinary rows on every page, or it would show twice and be counted in the
    // total.
    const { welcome } = company.courses
    const stickList =
      query.start === '0' && businessType === undefined && !isRanking
        ? all.filter(({ id }) => id === welcome.id).map((row) => ({ ...row, force: 1 }))
        : []
    // The id names the scene and the start: scene "hot" from row 20 gives "hot-20".
    return {
      ...from(
        wanted.filter(({ id }) => isRanking || businessType !== undefined || id !== welcome.id),
        query,
      ),
      stickList,
      requestId: `${sceneType}-${query.start}`,
    }
  },
  'GET api/v1/aggregation/recommend/attention': (call) => {
    // Rows are dealt out to the experts in turn, so the company needs at least one.
    const all = experts(call)
    const rows = rowsOf(call)
      .filter(({ cateid }) => ['1', '9', '11'].includes(cateid))
      .map((row, n) => {
        const { expertId, fullName, headPortraitPath } = all[n % all.length]!
        const id = expertId!
        return {
          ...row,
          source: { id, name: fullName, headPortraitPath, businessType: 1, followId: followsOf(call, id)[0] },
        }
      })
    // Rows of experts whom the member doesn't follow go before the cut, so pages stay full and the
    // total is right.
    return from(
      rows.filter(({ source }) => source.followId),
      call.query,
    )
  },
  'GET api/v1/aggregation/recommend/column': (call) => ({ data: own(call).column }),
  'POST api/v1/aggregation/recommend/column': (call) => {
    own(call).column = text(call.body.data)
  },
  'GET api/v1/aggregation/recommend/topic': (call) =>
    tagsOf(call.company).filter(({ id }) => own(call).topicIds.includes(id)),
  'POST api/v1/aggregation/recommend/topic': (call) => {
    // Splitting an empty text gives one empty entry; the filter drops it, so that no interest is
    // left rather than one without an id.
    own(call).topicIds = text(call.body.topicIds).split(',').filter(Boolean)
  },

  'GET api/v1/mix-biz/expert/front-page-types': (call) => ({ items: types(call) }),
  'GET api/v1/mix-biz/expert/front-page-list': (call) => {
    // Each type stands for the expert at the same position. No type gives all experts; an unknown
    // one has position -1 and gives none.
    const rows = experts(call).filter(
      (_, n) => !call.query.topicType || n === types(call).findIndex(({ id }) => id === call.query.topicType),
    )
    return {
      recordCount: rows.length,
      items: rows.map((member) => expertRecord(call, member)),
    }
  },
} satisfies SiteAnswers
