import type { LearningRow, PositionPoint, PostLearningSection } from '../shared/catalogue.api'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { makeSubjectBook, marksOf } from '@/pages/subject/site/subjectBook'
import { bilingual, type Company, type GuestCall, makeId, open, page, refuse, say, type SiteAnswers, type SiteCall, type Thing } from '~/local/site/types'

/** How many small lessons stand behind the named things; a test may want hundreds. */
export const makeShelf = () => ({ lessons: 0 })

const WORDS = [['上锁挂牌', 'Lock-out'], ['叉车', 'Forklifts'], ['焊接', 'Welding'], ['涂装', 'Painting'], ['仓储', 'Storage'], ['点检', 'Daily checks'], ['换模', 'Changeover']] as const
const row = (thing: Thing, n: number): LearningRow & { topicId: number } => ({
  id: thing.id, name: thing.name, coverPath: thing.cover, description: thing.description, avgScore: 36 + (n * 7) % 14, courseHour: 1 + n % 4, credit: n % 3, visits: 240 - (n * 37) % 200, topicId: n % 4,
})
const subjectRow = ({ state }: Pick<GuestCall, 'state'>) => (thing: Thing, n: number) => ({ ...row(thing, n), subjectType: state('subjects', makeSubjectBook).subjects.find(({ id }) => id === thing.id)?.subjectType })
function shelf({ company, state }: GuestCall, kind: 'courses' | 'subjects') {
  const named = Object.values(company[kind]).map(kind === 'subjects' ? subjectRow({ state }) : row)
  const lessons = Array.from({ length: state('shelf', makeShelf).lessons }, (_, n) => {
    const [zh, en] = WORDS[n % WORDS.length]!
    const like = named[n % named.length]!
    return bilingual({ ...like, id: makeId(`lesson ${kind}`, n), topicId: n % 4 }, { name: [`${zh}微课 ${n + 1}`, `${en}, lesson ${n + 1}`] })
  })
  return [...named, ...lessons]
}

function listed(kind: 'courses' | 'subjects') {
  return open((call) => {
    const { query, company } = call
    const topics = Object.values(company.topics).map(({ id }) => id)
    const rows = shelf(call, kind).filter((item) => (call.member || item.id !== company.courses.talk.id) && (!query.topicId || topics.indexOf(query.topicId) % 4 === item.topicId)
      // The group gives the first ones, the company made the rest.
      && (!Number(query.companyType) || (item.topicId === 0) === (query.companyType === '2'))
      && (!query.categoryId || Number(query.categoryId.at(-1)) % 4 === item.topicId))
    if (query.orderBy === '1') rows.sort((a, b) => b.visits! - a.visits!)
    if (query.orderBy === '2') rows.sort((a, b) => b.avgScore! - a.avgScore!)
    return page(rows, query)
  })
}

const CATEGORIES = [['生产', 'Production'], ['质量', 'Quality'], ['管理', 'Leadership'], ['语言', 'Languages']] as const
const categories = (parentId: string) => CATEGORIES.map(([zh, en], n) => bilingual({ id: makeId(`courseCategory ${parentId}`, n), parentId }, { name: [zh, en] }))

const points = (): PositionPoint[] => [
  ['', '生产车间', 'Shop floor', ''], ['0', '班组长', 'Team leader', 'block-icon26'], ['0', '数控操作工', 'CNC operator', 'block-icon36'], ['', '质量部', 'Quality department', ''], ['3', '质检员', 'Inspector', 'block-icon27'], ['3', '计量工程师', 'Gauge engineer', 'block-icon22'],
].map(([parent, zh, en, icon], n) => bilingual({ id: makeId('position', n), parentId: parent && makeId('position', Number(parent)), type: parent ? 2 : 1, icon, sequence: n }, { name: [zh!, en!] }))

function sections({ courses, subjects, exams, surveys }: Company): PostLearningSection[] {
  const list: [number, Thing][] = [[1, courses.safety], [1, courses.lean], [2, subjects.foreman], [4, exams.safety], [5, surveys.needs]]
  return list.map(([businessType, { id, name }], n) => ({ businessType, businessId: id, name, courseTime: 30 + n * 15, require: Number(n !== 1), finishStatus: 0, passStatus: null }))
}

/** How far the member is in each section of a course, or of a subject. */
function statesIn(call: SiteCall, id: string): number[] {
  const book = call.state('study', () => makeStudyBook(call.company))
  const course = book.courses.find((one) => one.id === id)
  if (course) return course.courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections).map((section) => book.studyOf(call.member.id, section.id).finishStatus)
  const subject = call.state('subjects', makeSubjectBook).subjects.find((one) => one.id === id)
  return subject?.subjectChapters.flatMap(({ courseChapterSections }) => courseChapterSections).filter(({ required }) => required === 1).map((section) => marksOf(call, call.member.id, section).finishStatus) ?? []
}

export default {
  'GET api/v1/course-study/subject/front/list': listed('subjects'),
  'GET api/v1/course-study/course-info/front/list': listed('courses'),
  'GET api/v1/course-study/front/guest/subject/list': listed('subjects'),
  'GET api/v1/course-study/front/guest/course/list': listed('courses'),
  'GET api/v1/course-study/subject/front/hot': ({ company, state }) => Object.values(company.subjects).map(subjectRow({ state })),
  'GET api/v1/course-study/course-info/front/list-progress': (call: SiteCall) => String(call.query.ids ?? '').split(',').map((courseId) => {
    const states = statesIn(call, courseId)
    return { courseId, finishStatus: states.some(Boolean) ? 1 + Number(states.every((state) => state === 2)) : 0 }
  }),
  'GET api/v1/course-study/course-category/front/companies': ({ company }) => ({
    hierarchy: 3, companyNameList: [{ id: company.organizations[0].id, name: company.name }, { id: 'other', name: 'otherCourse' }],
  }),
  'GET api/v1/course-study/course-category/front/first': ({ query }) => categories(query.companyId ?? ''),
  'GET api/v1/course-study/course-category/front/children': ({ query }) => categories(query.id ?? '').slice(0, 3),
  'GET api/v1/course-study/share-resource/front/list': ({ company, query }) => {
    const kinds: Record<string, [number, Record<string, Thing>]> = { course: [1, company.courses], subject: [2, company.subjects], exam: [3, company.exams], knowledge: [4, company.knowledge] }
    const [resourceType, things] = kinds[query.kind ?? ''] ?? refuse(30001, say('参数错误', 'Wrong parameter'))
    return page(Object.values(things).map(({ id, name, cover }, n) => ({ id, name, coverPath: cover, resourceType, organization: { name: company.organizations[n % company.organizations.length]!.name } })), query)
  },
  'GET api/v1/human/position/channel/find-tree': points,
  'GET api/v1/human/position/channel/find-by-position': () => [makeId('position', 0), makeId('position', 1)],
  'GET api/v1/human/position/channel/:id': ({ company, params }) => {
    const { id, name } = points().find((point) => point.id === params.id) ?? refuse(30117, say('该岗位不存在或已被删除', 'This position does not exist any more'))
    return { id, name, selfFlag: id === makeId('position', 1), lessonLocation: company.courses.lean.id, sections: sections(company) }
  },
} satisfies SiteAnswers
