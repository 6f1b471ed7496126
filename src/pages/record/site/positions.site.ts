/*
 * Answers the requests about positions, their plans and how far a member is with them. Everything
 * starts from plan, which joins fixed lists of courses with the member's current progress; the
 * summary, the progress list and the abilities are all derived from it. Only the last place is
 * stored here, per member and position. A call about somebody in the caller's team is first
 * rewritten to that member, after which the same functions serve both.
 */
import { memberOfTeam } from '@/pages/centre/site/team'
import { IN_REVIEW, PASSED, RETURNED } from '@/pages/homework/homework.types'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import type { PositionChapter, PositionProgressItem, PositionSection } from '../positions/positions.api'
import { passedExam, stateOf } from '~/local/site/progress'
import { makeId, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const NAMES = [
  ['装配技师', 'Assembly technician'],
  ['质检员', 'Inspector'],
  ['班组长', 'Team leader'],
  ['车间主任', 'Head of the hall'],
] as const
/**
 * Ids count from 1 and the lists from 0; numberOf is the way back.
 */
const idOf = (n: number) => makeId('position', n + 1)
const nameOf = (n: number) => say(NAMES[n]![0], NAMES[n]![1])
/** The first is the member's main position, the second another one that they hold. */
const HELD = [0, 1]
/**
 * An unknown or missing id gives -1, which becomes 0, so such calls are answered for the first
 * position instead of failing.
 */
const numberOf = (id?: string) =>
  Math.max(
    0,
    NAMES.findIndex((_, n) => idOf(n) === id),
  )

/** What each asks to be learned: two compulsory courses, then one more. */
const COURSES = [
  ['safety', 'machine', 'lean'],
  ['quality', 'drawing', 'lean'],
  ['talk', 'lean', 'english'],
  ['english', 'talk', 'welcome'],
] as const

/** Plans number the states of homework in their own way. */
const HOMEWORK_STATES: Record<number, number> = { [PASSED]: 1, [IN_REVIEW]: 3, [RETURNED]: 4 }

/**
 * Only the parts of a call that are needed here, so that others can ask without a complete one.
 */
type Asked = Pick<SiteCall, 'company' | 'member' | 'state' | 'query'>
/**
 * Built anew on each call, so the states in it are never older than the last thing studied. The
 * position comes from the query, the progress from the member of the call.
 */
function plan(call: Asked): PositionChapter[] {
  const { courses, subjects, exams } = call.company
  const homework = call.state('homework', makeHomeworkBook)
  const task = homework.homeworks[1]!
  // The same exam stands in every position's plan, so passing it once counts in all of them.
  const taken = passedExam(call, call.member.id, exams.quality.id)
  const [first, second, third] = COURSES[numberOf(call.query.positionId)]!
  // The key is checked against the company's courses, so a misspelt one in COURSES doesn't
  // compile.
  const course = (key: keyof typeof courses, require: number): PositionSection => ({
    businessId: courses[key].id,
    businessType: 1,
    name: courses[key].name,
    require,
    finishStatus: stateOf(call, call.member.id, courses[key].id),
    courseTime: 600,
  })
  const chapters: [zh: string, en: string, sections: PositionSection[]][] = [
    [
      '上岗必修',
      'Before You Begin',
      [
        course(first, 1),
        course(second, 1),
        {
          businessId: exams.quality.id,
          businessType: 4,
          name: exams.quality.name,
          require: 1,
          finishStatus: taken ? 1 : 0,
          passStatus: taken ? 1 : null,
        },
      ],
    ],
    [
      '技能提升',
      'Getting Better',
      [
        course(third, 0),
        {
          businessId: subjects.foreman.id,
          businessType: 2,
          name: subjects.foreman.name,
          require: 0,
          finishStatus: stateOf(call, call.member.id, subjects.foreman.id),
          courseTime: 5400,
        },
        {
          businessId: task.id,
          businessType: 3,
          name: task.name,
          require: 1,
          finishStatus: HOMEWORK_STATES[homework.stateOf(task.id, call.member.id)] ?? 0,
        },
      ],
    ],
  ]
  // The ids of the chapters depend on their place alone and are the same for every position.
  // contentNum is taken from the list, so it can't differ from it.
  return chapters.map(([zh, en, positionSections], n) => ({
    id: makeId('position chapter', n),
    name: say(zh, en),
    contentNum: positionSections.length,
    positionSections,
  }))
}
/**
 * Keyed by member and position together, separated by a space; reading and writing must build the
 * key alike.
 */
const places = ({ state }: Asked) => state('positionPlaces', () => new Map<string, string>())

/** By kind: homework counts as soon as it is handed in. */
const FINISHED: Record<number, number[]> = { 1: [2], 2: [2], 3: [1, 3], 4: [1] }

/** For the page of a position, and with other fields for the home's block about it. */
export function positionInfo(call: Asked) {
  const n = numberOf(call.query.positionId)
  // Only compulsory sections count: two courses, the exam and the homework, so 4 in each plan. The
  // third course and the subject never change the percentage.
  const duties = plan(call)
    .flatMap(({ positionSections = [] }) => positionSections)
    .filter(({ require }) => require)
  const finished = duties.filter(({ businessType, finishStatus = 0 }) =>
    FINISHED[businessType]!.includes(finishStatus),
  ).length
  // With 3 of 4 finished this gives 75. Rounding down means that 100 is reached only when nothing
  // is left, and studyStatus relies on that for its 2.
  const percentage = Math.floor((100 * finished) / duties.length)
  return {
    positionId: idOf(n),
    name: nameOf(n),
    desc: say(
      '能独立完成本工位作业，熟悉安全规程，会用七种质量工具。',
      'Does the work of the station alone, knows the safety rules and the seven tools of quality.',
    ),
    instructionId: n ? undefined : call.company.files.pdf.id,
    requireCompleteCount: finished,
    requireTotalCount: duties.length,
    lessonLocation: places(call).get(`${call.member.id} ${idOf(n)}`),
    learnSequence: 1,
    positionName: nameOf(n),
    percentage,
    percentText: `${percentage}%`,
    isPostable: true,
    studyStatus: percentage === 100 ? 2 : percentage ? 1 : 0,
  }
}

/** The member who asks, or one of their team. */
const about = (call: SiteCall): SiteCall => {
  // Without a memberId, or with the caller's own, the call stays as it is. Otherwise only the
  // member is exchanged, and all that is read from the call afterwards is about them.
  const { memberId = call.member.id } = call.query
  return memberId === call.member.id ? call : { ...call, member: memberOfTeam(call, memberId) }
}
/**
 * Expects the position in query.positionId, as plan does; the request for it carries the position
 * as id and is rewritten before it gets here.
 */
function progressItems(call: SiteCall): PositionProgressItem[] {
  const homework = call.state('homework', makeHomeworkBook)
  return plan(call).flatMap(({ name: chapterName, positionSections = [] }) =>
    positionSections.map(({ businessId, name, businessType, require, finishStatus }) => {
      // Scores exist only for exams and homework, each from its own source. Courses and subjects
      // therefore leave score and finishTime undefined.
      const exam = businessType === 4 ? passedExam(call, call.member.id, businessId) : undefined
      const audit = businessType === 3 ? homework.workOf(businessId, call.member.id)?.audit : undefined
      return {
        name,
        businessType,
        require,
        // Homework that is handed in or passed is finished here.
        finishStatus: businessType === 3 || businessType === 4 ? (finishStatus ? 2 : 0) : finishStatus,
        chapterName,
        score: exam?.score ?? audit?.score,
        finishTime: exam?.submitTime ?? audit?.auditTime,
      }
    }),
  )
}

export default {
  'GET api/v1/course-study/position/front/find-chapter-section-info': plan,
  'GET api/v1/course-study/position/front/find-basic-info': (call) => positionInfo(about(call)),
  'GET api/v1/course-study/position/front/person-progress': (call) =>
    progressItems({ ...about(call), query: { positionId: call.query.id! } }),
  'GET api/v1/course-study/position/front/find-position-study-progress-status': (call) => {
    // This answer numbers the states from 1: not begun is 1, begun 2 and finished 3, one more than
    // studyStatus.
    const { requireCompleteCount, requireTotalCount, studyStatus, positionId } = positionInfo(about(call))
    return { requireCompleteCount, requireTotalCount, status: studyStatus + 1, taskId: positionId }
  },
  'GET api/v1/human/member/find-part-time-position': (call) => {
    const { organization } = about(call).member
    // Everybody holds the same two positions; only the organization differs from member to member.
    return HELD.map((n) => ({ id: idOf(n), name: nameOf(n), organization }))
  },
  'GET api/v1/human/position/dev-position-list': ({ query }) =>
    NAMES.flatMap((_, n) =>
      n > numberOf(query.positionId) && !HELD.includes(n) ? { id: idOf(n), name: nameOf(n) } : [],
    ),
  'GET api/v1/human/position/dev-position/line': ({ query }) =>
    [numberOf(query.positionId), 2, 3].map((n) => ({ id: idOf(n), name: nameOf(n) })),
  'GET api/v1/course-study/position/front/ability/model': (call) => {
    // Abilities grow with the finished duties and stop at what is required. With 2 finished,
    // Quality is at index 2 and gets min(4, 2 + 2) = 4, while Teamwork at index 3 gets min(2, 2 +
    // 0) = 2.
    const { requireCompleteCount = 0 } = positionInfo(call)
    return (
      [
        ['安全意识', 'Safety', 4],
        ['设备操作', 'Machines', 3],
        ['质量分析能力', 'Quality', 4],
        ['团队协作', 'Teamwork', 2],
        ['持续改善', 'Improvement', 5],
      ] as const
    ).map(([zh, en, requireTotalCount], n) => ({
      name: say(zh, en),
      requireCompleteCount: Math.min(requireTotalCount, requireCompleteCount + (n % 3)),
      requireTotalCount,
    }))
  },
  'PUT api/v1/course-study/position/front/location': (call) => {
    // Overwrites the place before, so only the latest is known; positionInfo returns it as
    // lessonLocation.
    places(call).set(`${call.member.id} ${call.body.positionId}`, call.body.sectionId)
  },
} satisfies SiteAnswers
