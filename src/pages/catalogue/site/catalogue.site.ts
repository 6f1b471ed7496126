/*
 * Answers the catalogue's requests on a made-up site: lists, categories, shared resources,
 * positions and audits. For lists, `rowsOf` turns the company's things into rows, `shelf` adds
 * generated lessons, and `listed` filters, sorts and cuts out one page; guests get the same
 * handlers wrapped in `open`. The hot lists take `rowsOf.subjects` directly, so neither filters
 * nor generated lessons touch them. Audits are kept in the state `positionAudits`, which the PUT
 * changes in place and the GET reads again.
 */
import { visitsTo } from '@/pages/home/site/visits'
import type { CourseCategory, LearningRow, PositionPoint } from '../shared/catalogue.api'
import positions, { positionInfo } from '@/pages/record/site/positions.site'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { averageOf, makeSubjectBook } from '@/pages/subject/site/subjectBook'
import { payBookOf } from '~/local/site/payBook'
import { stateOf } from '~/local/site/progress'
import { tell } from '~/local/site/tell'
import { inBoth } from '~/local/site/texts'
import {
  bilingual,
  type Company,
  type GuestCall,
  makeId,
  open,
  page,
  refuse,
  say,
  type SiteAnswers,
  type SiteCall,
  type Thing,
} from '~/local/site/types'

/** How many small lessons stand behind the named things; a test may want hundreds. */
export const makeShelf = () => ({ lessons: 0 })

const WORDS = [
  ['上锁挂牌', 'Lock-out'],
  ['叉车', 'Forklifts'],
  ['焊接', 'Welding'],
  ['涂装', 'Painting'],
  ['仓储', 'Storage'],
  ['点检', 'Daily checks'],
  ['换模', 'Changeover'],
] as const
/**
 * `topicId` is a number from 0 to 3 that stands in for topic, category and owner when `listed`
 * filters.
 */
type Shelved = LearningRow & { topicId: number }
/**
 * Figures follow from the position alone, so they are the same at every call: n = 1 gives 240 - 37
 * = 203 visits, n = 6 gives 240 - 22 = 218. They stay between 41 and 240.
 */
const row = ({ id, name, cover: coverPath, description }: Thing, n: number) => ({
  id,
  name,
  coverPath,
  description,
  visits: 240 - ((n * 37) % 200),
  topicId: n % 4,
})
/** Marks and figures are those of their own pages. */
const rowsOf = {
  courses: ({ company, state }: GuestCall): Shelved[] =>
    Object.values(company.courses).map((thing, n) => {
      // Every course of the company needs its entry in the study book; one without would throw
      // here.
      const { avgScore, visits } = state('study', makeStudyBook).courses.find(({ id }) => id === thing.id)!
      return { ...row(thing, n), avgScore, visits, courseHour: 0.5, credit: 1 }
    }),
  // Unlike a course, a subject missing from its book still gets a row, only without `subjectType`.
  subjects: ({ company, state }: GuestCall): Shelved[] =>
    Object.values(company.subjects).map((thing, n) => ({
      ...row(thing, n),
      visits: visitsTo(company, thing.id),
      courseHour: 4,
      credit: 2,
      avgScore: averageOf({ state }, thing.id),
      subjectType: state('subjects', makeSubjectBook).subjects.find(({ id }) => id === thing.id)?.subjectType,
    })),
}
/**
 * Named things come first, then as many lessons as the state asks for. A lesson copies the figures
 * of a named row, but has its own id, name and topic: n = 8 becomes "叉车微课 9" with topic 0.
 */
function shelf(call: GuestCall, kind: keyof typeof rowsOf) {
  const named = rowsOf[kind](call)
  const lessons = Array.from({ length: call.state('shelf', makeShelf).lessons }, (_, n) => {
    const [zh, en] = WORDS[n % WORDS.length]!
    const like = named[n % named.length]!
    return bilingual(
      { ...like, id: makeId(`lesson ${kind}`, n), topicId: n % 4 },
      { name: [`${zh}微课 ${n + 1}`, `${en}, lesson ${n + 1}`] },
    )
  })
  return [...named, ...lessons]
}

/**
 * Rows are made anew for each call, so sorting them in place and writing prices onto them leaves
 * no trace in the next answer.
 */
function listed(kind: keyof typeof rowsOf) {
  return (call: GuestCall) => {
    const { query, company } = call
    const topics = Object.values(company.topics).map(({ id }) => id)
    // Guests don't see the course `talk`. A topic is matched by its place in the company's list,
    // modulo 4: the sixth, at index 5, shows rows of topic 1, and an unknown one gives -1 and
    // shows none. A missing or zero `companyType` lets all through, "2" keeps topic 0, and other
    // numbers keep the rest. A category goes by the last character of its id: "7" gives 3.
    const rows = shelf(call, kind).filter(
      (item) =>
        (call.member || item.id !== company.courses.talk.id) &&
        (!query.topicId || topics.indexOf(query.topicId) % 4 === item.topicId) &&
        // The group gives the first ones, the company made the rest.
        (!Number(query.companyType) || (item.topicId === 0) === (query.companyType === '2')) &&
        (!query.categoryId || Number(query.categoryId.at(-1)) % 4 === item.topicId),
    )
    // "1" sorts by visits and "2" by score, highest first; anything else keeps the order of the
    // shelf. This has to come before `page`, or only the rows of one page would be sorted among
    // themselves.
    if (query.orderBy === '1') rows.sort((a, b) => b.visits! - a.visits!)
    if (query.orderBy === '2') rows.sort((a, b) => b.avgScore! - a.avgScore!)
    const found = page(rows, query)
    // Prices are for whoever asks for them.
    if (query.knowledgePaymentEnable === 'true')
      for (const item of found.items) Object.assign(item, payBookOf(call).labelOf(item.id))
    // Prices were put only on the rows of this page, not on the whole shelf.
    return found
  }
}

type Words = readonly [zh: string, en: string]
/**
 * Without `below` a branch is a leaf; it is sent with an empty `children`.
 */
interface Branch {
  name: Words
  below?: Branch[]
}
const named = (...names: Words[]): Branch[] => names.map((name) => ({ name }))
/** Four levels deep, as big companies have them. */
const CATEGORIES: Branch[] = [
  {
    name: ['生产', 'Production'],
    below: [
      {
        name: ['机械加工', 'Machining'],
        below: named(
          ['车削', 'Turning'],
          ['铣削', 'Milling'],
          ['磨削', 'Grinding'],
          ['钻孔', 'Drilling'],
          ['镗孔', 'Boring'],
          ['激光切割', 'Laser Cutting'],
          ['折弯', 'Bending'],
        ).map((branch) => ({ ...branch, below: named(['入门', 'First Steps'], ['进阶', 'Going Further']) })),
      },
      { name: ['装配', 'Assembly'], below: named(['部件装配', 'Parts'], ['总装', 'Whole Machines']) },
      { name: ['仓储物流', 'Stores and Transport'] },
    ],
  },
  { name: ['质量', 'Quality'], below: named(['检验方法', 'Inspecting'], ['质量工具', 'Tools']) },
  { name: ['管理', 'Leadership'], below: named(['带团队', 'Leading a Team'], ['沟通', 'Talking with Others']) },
  { name: ['语言', 'Languages'], below: named(['商务英语', 'Business English']) },
]
/**
 * An id is made of the parent's id and the place among its siblings. The tree is built again for
 * each request, and a branch is then looked up by id, so the same place has to give the same id.
 * Inserting a branch in the middle shifts the ids of those after it.
 */
const listBranches = (branches: Branch[], parentId: string): CourseCategory[] =>
  branches.map(({ name, below = [] }, n) => {
    const id = makeId(`courseCategory ${parentId}`, n)
    return bilingual({ id, parentId, children: listBranches(below, id) }, { name })
  })
/**
 * The company's id is the parent of the first level. The request for children searches only that
 * level, and any other id gets an empty list; deeper levels already come nested within the answer.
 */
const categories = (companyId: string) => listBranches(CATEGORIES, companyId)

/** The positions are those that the page "me" knows; the first one is the member's own. */
const HALLS = [
  ['总装车间', 'Assembly hall'],
  ['质量部', 'Quality department'],
] as const
/**
 * The number in front is the index in `HALLS` under which the position stands.
 */
const POSITIONS = [
  [0, '装配技师', 'Assembly technician', 'block-icon36'],
  [1, '质检员', 'Inspector', 'block-icon27'],
  [0, '班组长', 'Team leader', 'block-icon26'],
  [0, '车间主任', 'Head of the hall', 'block-icon22'],
] as const
const hallId = (n: number) => makeId('positionPoint', n)
/**
 * Halls have an empty `parentId` and so form the top. Position ids count from 1, which makes
 * `makeId('position', 1)` the 装配技师 that `find-by-position` names as the member's own.
 */
const points = (): PositionPoint[] => [
  ...HALLS.map((name, n) =>
    bilingual({ id: hallId(n), parentId: '', type: 1 as const, icon: '', sequence: n }, { name }),
  ),
  ...POSITIONS.map(([hall, zh, en, icon], n) =>
    bilingual(
      { id: makeId('position', n + 1), parentId: hallId(hall), type: 2 as const, icon, sequence: n },
      { name: [zh, en] },
    ),
  ),
]

const PASSED = 5
/** Position learning that waits for an expert's word. */
export const makePositionAudits = ({ members }: Company) => [
  {
    id: makeId('positionAudit', 0),
    memberId: members[7]!.id,
    positionId: makeId('position', 2),
    status: 3,
    opinion: '',
  },
]
/**
 * Someone who isn't an expert and an expert with an unknown id get the same refusal. Callers use
 * the result unchecked, so `refuse` must not return.
 */
const auditOf = ({ member, state }: SiteCall, id?: string) =>
  (member.roles.includes('expert')
    ? state('positionAudits', makePositionAudits).find((audit) => audit.id === id)
    : undefined) ?? refuse(30117, say('该审核不存在或与您无关', 'There is no such check for you'))

export default {
  'GET api/v1/course-study/subject/front': listed('subjects'),
  'GET api/v1/course-study/course-front': listed('courses'),
  'GET api/v1/course-study/front/guest/subject/list': open(listed('subjects')),
  'GET api/v1/course-study/front/guest/course/list': open(listed('courses')),
  'GET api/v1/course-study/subject/front/hot': rowsOf.subjects,
  'GET api/v1/course-study/front/guest/subject/hot': open(rowsOf.subjects),
  'GET api/v1/course-study/course-front/course-info-progress': (call: SiteCall) =>
    String(call.query.ids ?? '')
      .split(',')
      .map((courseId) => ({ courseId, finishStatus: stateOf(call, call.member.id, courseId) })),
  'GET api/v1/course-study/course-category/hierarchy': () => 4,
  'GET api/v1/course-study/course-category/front/first': ({ query }) => categories(query.companyId ?? ''),
  'GET api/v1/course-study/course-category/front/children': ({ company, query }) =>
    categories(company.organizations[0].id).find(({ id }) => id === query.id)?.children ?? [],
  'GET api/v1/course-study/share-resource/front/list': ({ company, query }) => {
    // Each kind has its `resourceType` and the things to list; a kind that isn't here is refused.
    const kinds: Record<string, [number, Record<string, Thing>]> = {
      course: [1, company.courses],
      subject: [2, company.subjects],
      exam: [3, company.exams],
      knowledge: [4, company.knowledge],
    }
    const [resourceType, things] = kinds[query.kind ?? ''] ?? refuse(30001, say('参数错误', 'Wrong parameter'))
    // The organizations take turns as givers: with three of them, the fourth thing is again from
    // the first.
    return page(
      Object.values(things).map(({ id, name, cover }, n) => ({
        id,
        name,
        coverPath: cover,
        resourceType,
        organization: { name: company.organizations[n % company.organizations.length]!.name },
      })),
      query,
    )
  },
  'GET api/v1/human/position/channel/find-tree': points,
  'GET api/v1/human/position/channel/find-by-position': () => [hallId(0), makeId('position', 1)],
  'GET api/v1/course-study/position/front/audit': (call) => {
    const { memberId, positionId, status, opinion } = auditOf(call, call.query.id)
    const member = call.company.members.find(({ id }) => id === memberId)!
    // Asks in the name of the member who learned. With the expert's own call, the sections would
    // show the expert's progress.
    const asked = { ...call, member, query: { positionId } }
    const { name, requireTotalCount } = positionInfo(asked)
    return {
      status,
      opinion,
      position: { id: positionId, name },
      member: {
        id: member.id,
        fullName: member.fullName,
        headPortraitPath: member.headPortraitPath,
        organizationName: member.organization.name,
      },
      requireCompleteCount: requireTotalCount,
      requireTotalCount,
      positionSections: positions['GET api/v1/course-study/position/front/find-chapter-section-info'](asked).flatMap(
        ({ positionSections = [] }) => positionSections,
      ),
    }
  },
  'PUT api/v1/course-study/position/front/audit': (call) => {
    // `audit` is the entry in the state itself, so the change below is what the next GET returns.
    const audit = auditOf(call, call.body.id)
    // Only a waiting audit can be decided. `refuse` has to end the call here, or a second decision
    // would overwrite the first and send another message.
    if (audit.status !== 3) refuse(30118, say('已由其他人审核', 'Somebody else has already decided'))
    // Made a number before it is stored, since the comparison with `PASSED` is strict and "5"
    // would count as not passed.
    const status = Number(call.body.status)
    Object.assign(audit, { status, opinion: call.body.opinion })
    // The learner, not the expert, gets the message; its link leads to the position that was
    // audited.
    tell(
      call,
      audit.memberId,
      'address',
      '',
      status === PASSED ? ['岗位学习已通过审核', 'You have passed'] : ['岗位学习未通过审核', 'You have not passed yet'],
      inBoth(() => positionInfo({ ...call, query: { positionId: audit.positionId } }).name),
      `/branch-post-learning-detail/${audit.positionId}`,
    )
  },
} satisfies SiteAnswers
