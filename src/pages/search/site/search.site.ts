/*
 * Answers the search and the hot topics of the local site from the company's data and from the
 * books of other pages. The area in the address picks a list out of `found`, `has` keeps what
 * matches the word, and `page` gets the rest together with the query. The lists are built anew for
 * each request, so a post added to the community's book a moment ago is found.
 */
import { ARTICLE, QUESTION } from '@/pages/ask/shared/posts.types'
import { makePostBook } from '@/pages/ask/site/postBook'
import { makeCoachBook } from '@/pages/assistant/coach/site/coachBook'
import { makePracticeBook } from '@/pages/assistant/practice/site/practiceBook'
import { makeKnowledgeBook } from '@/pages/knowledge-operation/site/knowledgeBook'
import { makeLiveBook } from '@/pages/live/site/liveBook'
import type { SearchResultItem } from '../shared/search.api'
import { type GuestCall, makeId, open, page, say, type SiteAnswers, type Thing } from '~/local/site/types'

/**
 * Posts and knowledge articles in another state stay out of the results.
 */
const IS_OUT = 1
/**
 * Given out by position among the company's knowledge; a sixth item would have no type.
 */
const FILE_TYPES = [2, 0, 1, 6, 10]
/**
 * The scores repeat after four: the third item gets 0, the fifth 9.2 again.
 */
const named = ({ id, name, cover }: Thing, n: number): SearchResultItem => ({
  id,
  name,
  coverPath: cover,
  avgScore: [9.2, 8.6, 0, 9.8][n % 4],
})
/**
 * The id comes from the Chinese name and the position, whatever name `say` picks.
 */
const plain = (...names: (readonly [zh: string, en: string])[]) =>
  names.map(([zh, en], n) => ({ id: makeId(zh, n), name: say(zh, en) }))

/**
 * Builds the lists of all its areas even though one is asked for, so an error in one breaks the
 * search of the others too. Areas without an entry, such as `shop`, are answered with an empty
 * list by the caller.
 */
function found({ company, state }: Pick<GuestCall, 'company' | 'state'>): Record<string, SearchResultItem[]> {
  const of = (things: Record<string, Thing>) => Object.values(things).map(named)
  // Questions and articles lie in one book and are told apart by `type` alone.
  const posts = (wanted: number) =>
    state('community', makePostBook)
      .posts.filter(({ type, auditStatus }) => type === wanted && auditStatus === IS_OUT)
      .map(({ id, title, img }) => ({ id, name: title, coverPath: img }))
  // One list serves both `randomConnection` and `menuDir`.
  const practices = [{ id: makeId('practice', 0), name: say('安全题库每日一练', 'A Safety Question a Day') }]
  return {
    course: of(company.courses),
    special: of(company.subjects),
    exam: of(company.exams),
    activity: of(company.surveys),
    competition: of(company.competitions),
    question: posts(QUESTION),
    article: posts(ARTICLE),
    knowledgeOperation: state('knowledge operation', makeKnowledgeBook)
      .articles.filter(({ status }) => status === IS_OUT)
      .map(({ id, title, coverPath }) => ({
        id,
        name: title,
        coverPath,
      })),
    class: Object.values(company.classes).map(({ id, name, cover }) => ({ id, className: name, coverPath: cover })),
    gensee: Object.values({ ...company.lives, ...company.liveClasses }).map(({ id, name, cover }) => {
      // Each live and each live class needs a room under its id in the live book: reading the
      // fields of a missing one throws.
      const { status, startTime, minutes } = state('live rooms', makeLiveBook).get(id)!
      return { id, subject: name, coverPath: cover, status, startTime, estimateDuration: minutes }
    }),
    knowledge: Object.values(company.knowledge).map((thing, n) => ({
      ...named(thing, n),
      type: FILE_TYPES[n],
      browseCount: 120 - 17 * n,
      downloadMemberCount: 14 - n,
      integral: n % 2 ? 5 : 0,
    })),
    topic: Object.values(company.topics).map(({ id, name }) => ({ id, name })),
    expert: company.members
      .filter(({ roles }) => roles.includes('expert'))
      .map(({ expertId, fullName, headPortraitPath }) => ({
        id: expertId!,
        name: fullName,
        coverPath: headPortraitPath,
      })),
    knowledgeCircle: [{ id: makeId('circle', 0), name: say('安全改善圈', 'Safety Circle') }],
    randomConnection: practices,
    menuDir: practices,
    simulatedExam: [named(company.exams.quality, 0)],
    aiCoach: state('coachBook', makeCoachBook).projects.map(({ id, name }) => ({ id, name })),
    aiLadderPlayer: state('practice', makePracticeBook).tasks.map(({ id, name }) => ({ id, name })),
    identify: plain(['装配钳工（中级）', 'Fitter, Second Level']),
    knowledgeCase: plain(['一分钟换模', 'A New Die in a Minute']),
  }
}
/**
 * Looks at the first of the three names that is set, since live classes and training classes carry
 * theirs in other fields. Case and outer spaces of the word don't count: " Torque " finds "torque
 * 1". An empty word finds everything.
 */
const has = ({ name, subject, className }: SearchResultItem, word: string) =>
  (name ?? subject ?? className ?? '').toLowerCase().includes(word.trim().toLowerCase())

/**
 * The first four things of a kind serve as its hot topics, in the company's order.
 */
const topics = (kind: 'courses' | 'subjects' | 'knowledge') =>
  open(({ company }: GuestCall) =>
    Object.values<Thing>(company[kind])
      .slice(0, 4)
      .map(({ id, name }) => ({ id, name })),
  )

export default {
  'GET api/v1/aggregation/search/:area': open(({ company, state, params, query }) =>
    page(
      (found({ company, state })[params.area!] ?? []).filter((item) => has(item, query.name ?? '')),
      query,
    ),
  ),
  'GET api/v1/system/topic/hot-all': open(({ company }) =>
    Object.values(company.topics).map(({ id, name }) => ({ id, name })),
  ),
  'GET api/v1/system/topic/hot-course': topics('courses'),
  'GET api/v1/system/topic/hot-subject': topics('subjects'),
  'GET api/v1/system/topic/hot-knowledge': topics('knowledge'),
} satisfies SiteAnswers
