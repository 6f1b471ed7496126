/*
 * Answers the local site's requests for exams, surveys, lives, classes, outside visits and
 * resource categories with made-up rows. The things of a company go through row, which derives
 * dates, numbers and states from their position, and then through listed, which filters by topic,
 * sorts as the query asks and cuts a page. The default export ties the handlers to their routes; a
 * guest route gets the same handler wrapped in open, so members and guests are answered from the
 * same rows.
 */
import { bilingual, makeId, open, page, type GuestCall, type SiteAnswers, type Thing } from '~/local/site/types'
import type { ActivityListItem } from '../../../api/activity.api'
import { all, dayAt, hasTopic } from '../../../site/things'

/**
 * Each further row starts six days earlier and cycles through the states. With states 3, 6, 11 and
 * apart 4, row 0 starts at dayAt(4, 9), has 190 joined and state 3; row 1 starts at dayAt(-2, 9),
 * has 147 and state 6. A different apart per list keeps the dates of the lists from coinciding row
 * by row.
 */
const row =
  (states: readonly number[], apart: number) =>
  ({ id, name, cover }: Thing, n: number): ActivityListItem => ({
    id,
    name,
    coverPath: cover,
    startTime: dayAt(apart - n * 6, 9),
    endTime: dayAt(apart + 14 - n * 6, 18),
    joinNumber: 210 - n * 43 - apart * 5,
    joinStatus: states[n % states.length],
  })
const FIELDS: Record<string, keyof ActivityListItem> = { 1: 'startTime', 2: 'endTime', 3: 'joinNumber' }

/** Sorted as they are asked for: the app merges what several services give. */
const listed = (rows: (call: GuestCall) => ActivityListItem[]) => (call: GuestCall) => {
  const { query } = call
  // An unknown or missing sort field falls back to the start time, and anything but asc sorts
  // downwards.
  const field = FIELDS[query.sortField ?? ''] ?? 'startTime'
  const sign = query.sortRole === 'asc' ? 1 : -1
  // The topic is judged by position, so the filter has to run before the sort; otherwise a row
  // would change its topic with the order asked for. The filter also makes a new array, which the
  // sort may then reorder in place.
  return page(
    rows(call)
      .filter((_, n) => hasTopic(call, n))
      .sort((one, other) => sign * (Number(one[field]) - Number(other[field]))),
    query,
  )
}
const exams = listed(({ company }) => all(company.exams).map(row([3, 6, 11], 4)))
const surveys = listed(({ company }) => all(company.surveys).map(row([1], 2)))
const lives = listed(({ company }) => all(company.lives).map(row([0, 1], 3)))
/**
 * The flag counts up from 1 with the position, so type 2 leaves just the second class. It is a
 * number while the query holds text, hence the String.
 */
const classes = listed(({ company, query }) =>
  all(company.classes)
    .map((thing, n) => ({ ...row([1, 2], 6)(thing, n), classTypeFlag: 1 + n, classModel: n, classModelTime: 30 }))
    .filter(({ classTypeFlag }) => !query.type || String(classTypeFlag) === query.type),
)
/**
 * These have no counterpart among the company's things: only an id and an empty cover are given to
 * row, which the cast lets pass, and bilingual supplies the name.
 */
const visits = listed(() =>
  [
    ['走进港口自动化码头', 'A Visit to the Automated Port'],
    ['全国质量月公开课', 'Open Lecture of the Quality Month'],
  ].map(([zh, en], n) =>
    bilingual(
      { ...row([0, 3], 1)({ id: makeId('outside activity', n), cover: '' } as Thing, n) },
      { name: [zh!, en!] },
    ),
  ),
)

/**
 * The first column is the position of the parent in this same list, or empty at the top: Pressing
 * and Welding hang below position 1, Production. Moving a row means renumbering its children.
 */
const CATEGORIES = [
  ['', '资源', 'Resources'],
  ['0', '生产', 'Production'],
  ['0', '质量', 'Quality'],
  ['1', '冲压', 'Pressing'],
  ['1', '焊接', 'Welding'],
] as const
/**
 * The parent '0' is a non-empty string and so still becomes an id; only the empty one stays as it
 * is.
 */
const categories = () =>
  CATEGORIES.map(([parent, zh, en], n) =>
    bilingual(
      { id: makeId('resource category', n), parentId: parent && makeId('resource category', Number(parent)) },
      { name: [zh, en] },
    ),
  )

export default {
  'GET api/v1/exam/resource-pool/find-exams': exams,
  'GET api/v1/exam/resource-pool/home/find-exams': open(exams),
  'GET api/v1/exam/resource-pool/find-questionarys': surveys,
  'GET api/v1/exam/resource-pool/home/find-questionarys': open(surveys),
  'GET api/v1/exam/resource-pool/find-research-record-by-ids': ({ company }) => [
    { id: company.surveys.canteen.id, joinStatus: 2 },
  ],
  'GET api/v1/mix-biz/resource-pool/branch-activity-list': lives,
  'GET api/v1/mix-biz/front/guest/resource-pool/branch-activity-list': open(lives),
  'GET api/v1/course-study/resource-pool/gensee/branch-activity-list': lives,
  'GET api/v1/course-study/front/guest/resource-pool/gensee/branch-activity-list': open(lives),
  'GET api/v1/training/student/class-info/branch-activity-list': classes,
  'GET api/v1/training/student/class-info/branch-activity-list/guest': open(classes),
  'GET api/v1/training/external-activity/external-activity-list-record': visits,
  'GET api/v1/training/external-activity/external-activity-list-record/guest': open(visits),
  'GET api/v1/system/resouce-category/find-list': categories,
  'GET api/v1/system/resouce-category/find-list-guest': open(categories),
} satisfies SiteAnswers
