/*
 * Answers the knowledge map's three requests: its branches with course counts, the items below one
 * branch, and one member's study figures. The items are built anew for each call from the
 * company's data and the caller's progress, by the function that RELATED holds for the kind asked
 * for. The only state of its own is crowd, which related reads to put extra items in front.
 */
import { coursesDuring } from '@/pages/record/site/studied'
import { stateOf } from '~/local/site/progress'
import { secondsOf } from '~/local/site/studies'
import { bilingual, page, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { BRANCHES, KINDS, type RelatedItem } from '../map/map.types'

const all = Object.values

/** How many items hang below each node, for tests that want a crowd. */
export const makeMapBook = () => ({ crowd: 0 })

/**
 * The prefixes keep a course and a subject with the same id apart in one list, while content holds
 * the bare id. Subjects carry no finishStatus, so they add to the total of the map but not to what
 * is finished.
 */
const courses = (call: SiteCall): RelatedItem[] => [
  ...all(call.company.courses).map((course): RelatedItem => ({
    id: `course-${course.id}`,
    name: course.name,
    disType: KINDS.course,
    content: {
      courseId: course.id,
      courseName: course.name,
      courseHour: 0.5,
      credit: 1,
      finishStatus: stateOf(call, call.member.id, course.id),
    },
  })),
  ...all(call.company.subjects).map((subject): RelatedItem => ({
    id: `subject-${subject.id}`,
    name: subject.name,
    disType: KINDS.subject,
    content: { courseId: subject.id, courseName: subject.name, businessType: 2, courseHour: 4, credit: 2 },
  })),
]
/** How much of what the company offers a colleague has studied. */
function studyOf(call: SiteCall, memberId: string) {
  const member = call.company.members.find(({ id }) => id === memberId) ?? call.member
  // The copy of the call has the member swapped, so coursesDuring works for the colleague and the
  // caller's own call stays as it was.
  const rows = coursesDuring({ ...call, member })
  // totalNum counts courses without subjects. lastAccessTime rests on the order of the rows, and
  // is undefined when there are none.
  return {
    studyTotalTime: secondsOf(call, member.id),
    finishNum: rows.filter(({ finishStatus }) => finishStatus === 2).length,
    totalNum: all(call.company.courses).length,
    lastAccessTime: rows[0]?.lastAccessTime,
  }
}
const people = (call: SiteCall): RelatedItem[] =>
  call.company.members
    .filter(({ id }) => id !== call.member.id)
    .map(({ id, fullName, headPortraitPath, organization }) => ({
      id,
      name: fullName,
      disType: KINDS.person,
      member: {
        memberId: id,
        headPortrait: headPortraitPath,
        memberName: fullName,
        organizationName: organization.name,
        ...studyOf(call, id),
      },
    }))
const tags = ({ company }: SiteCall): RelatedItem[] =>
  all(company.topics).map(({ id, name }) => ({ id: `tag-${id}`, name, disType: KINDS.group }))
/**
 * The id is made from the English name, as in group-Assemblers-0, so it doesn't change with the
 * language.
 */
const groups = (names: (readonly [string, string])[]): RelatedItem[] =>
  names.map((name, n) => bilingual({ id: `group-${name[1]}-${n}`, disType: KINDS.group }, { name }))

/**
 * Keyed by the kind in the address. A kind that isn't here gives an empty list in related, not a
 * failure.
 */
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
  // With a crowd of 30 the page size becomes 30 whatever the query says, so the crowd fills the
  // first page and the real items come after it.
  return page(
    [...more, ...(RELATED[call.params.kind]?.(call) ?? [])],
    crowd ? { ...call.query, pageSize: crowd } : call.query,
  )
}

export default {
  'GET api/v1/course-study/knowledge-map/mine': (call) => {
    const content = courses(call)
    const finished = content.filter(
      (item) => (item.content as { finishStatus?: number } | undefined)?.finishStatus === 2,
    )
    return {
      branches: BRANCHES,
      contentTypeInfo: {
        electiveNum: content.length,
        requiredNum: 0,
        electiveFinishNum: finished.length,
        requiredFinishNum: 0,
      },
    }
  },
  'GET api/v1/course-study/knowledge-map/related/:kind': related,
  'GET api/v1/course-study/knowledge-map/person': (call) => {
    const { members } = call.company
    // Without a known memberId the first member stands in. The id is taken from whoever was found,
    // so organization and figures belong to the same person.
    const { id, organization } = members.find((one) => one.id === call.query.memberId) ?? members[0]!
    return { organizationName: organization.name, ...studyOf(call, id) }
  },
} satisfies SiteAnswers
