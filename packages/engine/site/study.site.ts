/*
 * Plays the study service for the sample site: the pool of courses and subjects, their categories,
 * knowledge, section counts, the ranking by study time and pushed tasks. Most lists are derived
 * from the company's records, with figures computed from each record's place, so the same question
 * gets the same figures. Filters go by that place too, which is why they run before sorting and
 * paging. Member and guest addresses share their handlers, the guest ones wrapped in open.
 */
import { visitsOf } from '@/pages/home/site/visits'
import { payBookOf } from '~/local/site/payBook'
import { rankMembers } from '~/local/site/ranking'
import { bilingual, makeId, open, page, type GuestCall, type SiteAnswers } from '~/local/site/types'
import type { StudyRecord } from '../api/courseStudy.types'
import { all, hasTopic } from './things'

const CATEGORIES = [
  [
    '生产',
    'Production',
    [
      ['冲压', 'Pressing'],
      ['焊接', 'Welding'],
      ['装配', 'Assembly'],
    ],
  ],
  [
    '质量',
    'Quality',
    [
      ['检验', 'Inspection'],
      ['计量', 'Gauging'],
    ],
  ],
  ['管理', 'Leadership', []],
] as const
const category = (id: string, [zh, en]: readonly [string, string, ...unknown[]], children: object[] = []) =>
  bilingual({ id, children }, { name: [zh, en] })
/**
 * The owner and the parent's place go into each id, so the same names under another organization
 * or parent are made from another seed.
 */
const categories = (owner: string) =>
  CATEGORIES.map((own, n) =>
    category(
      makeId(`poolCategory ${owner}`, n),
      own,
      own[2].map((below, m) => category(makeId(`poolCategory ${owner} ${n}`, m), below)),
    ),
  )

/** Courses and subjects as the resource pool offers them on a home. */
function pool(call: GuestCall): StudyRecord[] {
  const { company, query } = call
  // The place n runs on through courses and then subjects, and is the same in map and filter, as
  // nothing is dropped between them. A missing type or "0" lets both kinds through. A category id
  // ending in 4 keeps the places with remainder 1 by three: 1, 4, 7. The organization "other"
  // keeps 0, 4, 8.
  const rows = [
    ...all(company.courses).map((thing) => ['1', thing] as const),
    ...all(company.subjects).map((thing) => ['2', thing] as const),
  ]
    .map(([resourceType, { id, name, cover }], n): StudyRecord => ({
      id,
      name,
      resourceType,
      coverPath: cover,
      visits: visitsOf(n),
      ...(resourceType === '1'
        ? { avgScore: 92, credit: 1, courseHour: 0.5 }
        : { avgScore: null, credit: 2, courseHour: 4 }),
      ...payBookOf(call).labelOf(id),
    }))
    .filter(
      (row, n) =>
        (!Number(query.type) || row.resourceType === query.type) &&
        hasTopic(call, n) &&
        (!query.categoryId || Number(query.categoryId.at(-1)) % 3 === n % 3) &&
        (query.organizationId !== 'other' || n % 4 === 0),
    )
  // Without a known orderBy each row reads 0, and the stable sort keeps the pool's order. A
  // subject has no score and counts as 0, so it comes after the courses when scores fall.
  const read = ({ visits, avgScore }: StudyRecord) =>
    (query.orderBy === '1' ? visits : query.orderBy === '2' ? avgScore : 0) ?? 0
  // Only order "1" sorts upwards; any other value, or none, puts the highest first. The sort
  // changes the filtered copy, not the company's records.
  return rows.sort((one, other) => (query.order === '1' ? read(one) - read(other) : read(other) - read(one)))
}
const list = (call: GuestCall) => page(pool(call), call.query)
/**
 * Counts go by place in the question, not by course: 3, 4, 5, 6, 7, then 3 again.
 */
const sections = ({ query }: GuestCall) =>
  Object.fromEntries(
    String(query.ids)
      .split(',')
      .map((id, n) => [id, 3 + (n % 5)]),
  )
/**
 * The id "other" is the one that the pool's organization filter looks for.
 */
const companies = ({ company }: GuestCall) => [
  { id: company.organizations[0].id, name: company.name },
  { id: 'other', name: 'otherCourse' },
]
const table = ({ query }: GuestCall) => categories(query.organizationId ?? '')

/**
 * One type for each knowledge record, by place: whoever adds a record beyond the fifth has to add
 * a type here.
 */
const KNOWLEDGE_TYPES = [3, 0, 1, 6, 10]
/**
 * Unlike in the pool, type "0" is a real filter here, as the string is not empty: it keeps the
 * second record. Scores fall by 0.7 a place, 9.2 then 8.5, and uploaders start over when the
 * members run out.
 */
const knowledge = (call: GuestCall) =>
  page(
    all(call.company.knowledge)
      .map(({ id, name, description }, n) => ({
        id,
        name,
        description,
        type: KNOWLEDGE_TYPES[n]!,
        uploadMember: { fullName: call.company.members[n % call.company.members.length]!.fullName },
        avgScore: (92 - n * 7) / 10,
        integral: n % 2 ? 5 : 0,
        downloadMemberCount: 86 - n * 13,
        browseCount: 640 - n * 97,
      }))
      .filter((row, n) => (!call.query.type || String(row.type) === call.query.type) && hasTopic(call, n)),
    call.query,
  )
const chooser = () => categories('knowledge')

/**
 * The ranking is made by minutes and each total multiplied by 60 for studyTime. The answers about
 * a push store nothing: progress is 3 of 8 whatever the push.
 */
export default {
  'GET api/v1/course-study/resource-pool/course/front': list,
  'GET api/v1/course-study/front/guest/resource-pool/course/pageList': open(list),
  'GET api/v1/course-study/course-front/course-info-section': sections,
  'GET api/v1/course-study/front/guest/course/section-count': open(sections),
  'GET api/v1/course-study/course-front/member-company': companies,
  'GET api/v1/course-study/front/guest/member-company': open(companies),
  'GET api/v1/course-study/course-category/front/table-category': table,
  'GET api/v1/course-study/front/guest/course-category/table-category': open(table),
  'GET api/v1/course-study/course-total/study-time-rank': (call) =>
    page(
      rankMembers(call, 'minutes', call.company.members).map(({ id, name, dataTotal }) => ({
        id,
        fullName: name,
        studyTime: dataTotal * 60,
      })),
      call.query,
    ),
  'POST api/v1/course-study/study-push/front/task-progress': ({ body }) => ({
    pushId: body.pushId,
    finishCount: 3,
    count: 8,
  }),
  'POST api/v1/course-study/study-push/front/unpublic': ({ body }) => ({ id: body.pushId }),
  'GET api/v1/course-study/resource-pool/knowledge/front': knowledge,
  'GET api/v1/course-study/front/guest/resource-pool/knowledge/pageList': open(knowledge),
  'GET api/v1/course-study/resource-pool/knowledge/chooser': chooser,
  'GET api/v1/course-study/front/guest/resource-pool/knowledge/chooser': open(chooser),
  'GET api/v1/course-study/resource-pool/knowledge/topics': ({ company }) =>
    all(company.topics).map(({ id, name }) => ({ id, name })),
} satisfies SiteAnswers
