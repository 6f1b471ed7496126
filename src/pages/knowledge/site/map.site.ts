import { bilingual, page, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { BRANCHES, KINDS, type RelatedItem } from '../map/map.types'

const DAY = 86_400_000
const all = Object.values

/** How many items hang below each node, for tests that want a crowd. */
export const makeMapBook = () => ({ crowd: 0 })

const courses = ({ company }: SiteCall): RelatedItem[] => [
  ...all(company.courses).map((course, n): RelatedItem => ({
    id: `course-${course.id}`,
    name: course.name,
    disType: KINDS.course,
    content: {
      courseId: course.id,
      courseName: course.name,
      courseHour: 2 + n,
      credit: n % 3,
      finishStatus: n % 3,
    },
    ...(n % 2 && { required: 4, status: n % 4 }),
  })),
  ...all(company.subjects).map((subject): RelatedItem => ({
    id: `subject-${subject.id}`,
    name: subject.name,
    disType: KINDS.subject,
    content: { courseId: subject.id, courseName: subject.name, businessType: 2, courseHour: 12, credit: 3 },
  })),
]
const people = ({ company, member }: SiteCall): RelatedItem[] =>
  company.members
    .filter(({ id }) => id !== member.id)
    .map(({ id, fullName, headPortraitPath, organization }, n) => ({
      id,
      name: fullName,
      disType: KINDS.person,
      member: {
        memberId: id,
        headPortrait: headPortraitPath,
        memberName: fullName,
        organizationName: organization.name,
        lastAccessTime: n % 4 ? Date.now() - n * DAY : undefined,
        finishNum: n % 5,
        totalNum: n % 6,
      },
    }))
const tags = ({ company }: SiteCall): RelatedItem[] =>
  all(company.topics).map(({ id, name }) => ({ id: `tag-${id}`, name, disType: KINDS.group }))
const groups = (names: (readonly [string, string])[]): RelatedItem[] =>
  names.map((name, n) => bilingual({ id: `group-${name[1]}-${n}`, disType: KINDS.group }, { name }))

const RELATED: Record<string, (call: SiteCall) => RelatedItem[]> = {
  lecturer: (call) => courses(call).slice(0, 4),
  content: courses,
  tags,
  subordinate: people,
  course: (call) => [
    ...people(call)
      .slice(0, 1)
      .map(({ id, name }): RelatedItem => ({ id: `lecturer-${id}`, name, disType: KINDS.lectuer })),
    ...tags(call).slice(0, 2),
    ...courses(call).slice(3, 6),
  ],
  interested: tags,
  post: () =>
    groups([
      ['装配工', 'Assemblers'],
      ['班组长', 'Team leaders'],
    ]),
  position: () =>
    groups([
      ['技师', 'Technicians'],
      ['高级技师', 'Senior technicians'],
    ]),
  group: (call) => people(call).slice(0, 3),
}
function related(call: SiteCall) {
  const { crowd } = call.state('knowledge map', makeMapBook)
  const more = Array.from({ length: crowd }, (_, n): RelatedItem => ({
    id: `crowd-${n}`,
    name: say(`资料 ${n}`, `Item ${n}`),
    disType: KINDS.group,
  }))
  return page(
    [...more, ...(RELATED[call.params.kind]?.(call) ?? [])],
    crowd ? { ...call.query, pageSize: crowd } : call.query,
  )
}

export default {
  'GET api/v1/course-study/knowledge-map/mine': (call) => {
    const content = courses(call)
    return {
      branches: BRANCHES,
      contentTypeInfo: {
        electiveNum: content.length - 3,
        requiredNum: 3,
        electiveFinishNum: 2,
        requiredFinishNum: 1,
      },
    }
  },
  'GET api/v1/course-study/knowledge-map/related/:kind': related,
  'GET api/v1/course-study/knowledge-map/person': ({ company, query }) => {
    const { organization } = company.members.find(({ id }) => id === query.memberId) ?? company.members[0]!
    return {
      organizationName: organization.name,
      studyTotalTime: 45_000,
      finishNum: 3,
      totalNum: 8,
      lastAccessTime: Date.now() - DAY,
    }
  },
} satisfies SiteAnswers
