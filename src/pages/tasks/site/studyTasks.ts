/*
 * Builds the list of study tasks for one member of the local site. Rows of kind, thing and extras
 * are put together first, with progress read from the books of courses, exams, classes, lives and
 * packages; the last step turns them into tasks and fills in id, push time and status. Nothing is
 * stored here, so each call reflects the progress of that moment. `isIn` then sorts the tasks by
 * state for the answers built on them.
 */
import { receivedPackages } from '@/pages/centre/site/packageBook'
import { activitiesOf, bookOf } from '@/pages/classes/site/classBook'
import { makeLiveBook, timesOf } from '@/pages/live/site/liveBook'
import { positionInfo } from '@/pages/record/site/positions.site'
import { dutyProgress, groupProgress } from '@/pages/record/site/record.site'
import type { TaskStudyItem } from '../shared/tasks.api'
import { earned } from '~/local/site/credits'
import { isNewcomer } from '~/local/site/histories'
import { periodOf } from '~/local/site/periods'
import { rateOf, stateOf } from '~/local/site/progress'
import { picturePath } from '~/local/site/pictures'
import { startOf } from '~/local/site/studies'
import { bilingual, fromNow, makeId, type SiteCall, type Thing } from '~/local/site/types'

const HOUR = 3_600_000
const DAY = 24 * HOUR
/**
 * The order of these codes counts: `isIn` takes all below FINISHED as still to do, so 1 and 2 must
 * stay under 3.
 */
export const UNFINISHED = 1
const NOT_STARTED = 2
export const FINISHED = 3
export const ENDED = 4
/** The supervisor or the company has taken the package back. */
const WITHDRAWN = 5

export interface StudyTask extends TaskStudyItem {
  /**
   * In milliseconds. The lists are filtered by it.
   */
  pushTime: number
}

type Words = readonly [zh: string, en: string]
/** What stands in no catalogue, by the kind of the task. */
const covers: Record<number, string> = {
  9: 'stage',
  14: 'truck',
  15: 'sapling',
  16: 'wrench',
  17: 'stopwatch',
  19: 'circuit',
  20: 'cup',
}
/**
 * For kinds without a catalogue entry. A new kind needs a picture in `covers` first, as the `!`
 * only silences the type check. The id is made from the kind and 0, so a second row of the same
 * kind would ask for the same one.
 */
const named = (kind: number, words: Words): Pick<Thing, 'id' | 'name' | 'cover'> =>
  bilingual({ id: makeId(`task ${kind}`, 0), cover: picturePath(covers[kind]!) }, { name: words })

/** What each member is asked to study. How far they are comes from the courses and exams themselves. */
export function studyTasks(call: Pick<SiteCall, 'company' | 'member' | 'state'>): StudyTask[] {
  const { company, member, state } = call
  const { courses, subjects, exams, surveys, lives, liveClasses, classes } = company
  const now = fromNow(0)
  const endOf = ({ id }: Thing) => periodOf(company, id).endTime
  const rooms = state('live rooms', makeLiveBook)
  // A start in the future sets NOT_STARTED over what the times bring; after that nothing is added.
  // The `!` requires that each live listed below has a room in the book.
  function live({ id }: Thing) {
    const times = timesOf(rooms.get(id))!
    return { ...times, ...(times.startTime > Date.now() && { status: NOT_STARTED }) }
  }

  // Serves twice in the row of kind 16, as the task's `businessId` and as the position whose
  // percentage is asked for, so both mean the same position.
  const position = makeId('position', 1)
  const ofYear = earned(call, member.id, 'hour', startOf('year'))
  // Measured against 40 hours: 10 give 25, and 50 are capped at 100, which also makes the task
  // finished in the last step.
  const hoursRate = Math.min(100, Math.round((ofYear / 40) * 100))

  const rate = (id: string) => rateOf({ state }, member.id, id)
  // Rounded down, so 100 appears only when all is done: 199 of 200 gives 99 and the task stays
  // unfinished. `totalNum` must be above 0.
  const share = ({ finishNum, totalNum }: { finishNum: number; totalNum: number }) =>
    Math.floor((100 * finishNum) / totalNum)
  // Exams and surveys know no halfway: their rows show 100 when this holds and 0 otherwise.
  const isDone = (id: string) => stateOf({ state }, member.id, id) === 2

  // Only an enrolment with status 2 lets activities count; any other, or none, stays at 0.
  function ofClass({ id }: Thing) {
    if (bookOf(call).enrolmentOf(id, member.id)?.status !== 2) return { rate: 0 }
    // Activities without a progress mark drop out here, so they neither help nor hinder: 3
    // finished marks of 4 give 75.
    const own = activitiesOf(call, id).flatMap(({ classStudentActivityProgress: mark }) => mark ?? [])
    const done = own.filter(({ finishStatus }) => finishStatus).length
    return { rate: Math.floor((100 * done) / own.length), ...(done === own.length && { status: FINISHED }) }
  }

  // What `more` leaves out is filled in at the end; a status given there beats the one worked out
  // from the rate.
  type Row = [kind: number, thing: Pick<Thing, 'id' | 'name' | 'cover'>, more?: Partial<TaskStudyItem>]
  // Completion is looked at before withdrawal, so a package that was finished and then taken back
  // still counts as finished. `totalTask` falls back to 1 to keep the division defined when it is
  // missing; 2 of 3 gives 66.
  const packages = receivedPackages({ company, member, state }).map(
    ({ id, name, coverPath: cover = '', taskStatus, taskComplete = 0, totalTask = 1, remainDays, ...own }): Row => [
      own.type === 1 ? 13 : 8,
      { id, name, cover },
      {
        rate: Math.floor((100 * taskComplete) / totalTask),
        totalTask,
        remainDays,
        endTime: own.finishTime,
        pushStatus: own.pushStatus,
        status: taskStatus === 3 ? FINISHED : own.pushStatus === WITHDRAWN ? ENDED : UNFINISHED,
      },
    ],
  )
  // The place in this list matters: it yields both the id and the push time. A row put in the
  // middle, or one more package, moves all later rows. The archive in `tasks.site.ts` also copies
  // the first one.
  const rows: Row[] = [
    [1, courses.safety, { rate: rate(courses.safety.id), endTime: now + 5 * HOUR, registerDetail: { type: 2 } }],
    [3, exams.safety, { rate: isDone(exams.safety.id) ? 100 : 0, endTime: endOf(exams.safety), sourceForm: 6 }],
    ...packages,
    [2, subjects.newcomer, { rate: rate(subjects.newcomer.id), endTime: now + 40 * DAY, registerDetail: { type: 5 } }],
    [4, surveys.needs, { rate: isDone(surveys.needs.id) ? 100 : 0, endTime: endOf(surveys.needs), sourceForm: 1 }],
    [12, lives.strategy, { ...live(lives.strategy), sourceForm: 1 }],
    [5, classes.foreman, { ...ofClass(classes.foreman), endTime: endOf(classes.foreman), sourceForm: 6 }],
    [1, courses.lean, { rate: rate(courses.lean.id), registerDetail: { type: 1 } }],
    [7, exams.yearly, { rate: isDone(exams.yearly.id) ? 100 : 0, endTime: endOf(exams.yearly), sourceForm: 8 }],
    [6, liveClasses.drawing, { ...live(liveClasses.drawing), sourceForm: 3 }],
    [
      9,
      named(9, ['班组长训练班满意度评估', 'How Was the Team Leader Class?']),
      { status: NOT_STARTED, startTime: now + 10 * DAY, endTime: now + 20 * DAY, sourceForm: 6 },
    ],
    [
      15,
      named(15, ['总装车间带教计划', 'On the Job in Assembly Hall One']),
      // This site can't look there.
      { rate: isNewcomer(member) ? 0 : 37, ojtInfo: { ojtId: makeId('ojt', 0), ojtType: 1, ojtName: 'R&D #1' } },
    ],
    [
      16,
      { ...named(16, ['装配技师岗位学习', 'Learning for Assembly Technicians']), id: position },
      { rate: positionInfo({ ...call, query: { positionId: position } }).percentage, sourceForm: 2 },
    ],
    [17, named(17, ['年度 40 学时', 'Forty Hours a Year']), { rate: hoursRate, endTime: now + 8 * DAY }],
    [18, classes.lecturer, { ...ofClass(classes.lecturer), endTime: endOf(classes.lecturer), sourceForm: 7 }],
    [14, named(14, ['叉车操作资格', 'Licence for Forklifts']), { rate: 0, sourceForm: 8 }],
    [
      19,
      named(19, ['中控操作员职务学习', 'Job Study for Control Room Operators']),
      { rate: share(dutyProgress(call)) },
    ],
    [
      20,
      named(20, ['精益小组共学', 'The Lean Group Learns Together']),
      { rate: share(groupProgress(call)), endTime: now + 12 * DAY },
    ],
    [1, courses.quality, { rate: rate(courses.quality.id), endTime: now + 25 * DAY, registerDetail: { type: 8 } }],
    [1, courses.machine, { rate: rate(courses.machine.id), endTime: now + 60 * DAY, registerDetail: { type: 4 } }],
    [2, subjects.foreman, { rate: rate(subjects.foreman.id), endTime: now + 90 * DAY, registerDetail: { type: 2 } }],
    [1, courses.english, { rate: rate(courses.english.id), registerDetail: { type: 2 } }],
    [6, lives.robots, { ...live(lives.robots), status: ENDED, sourceForm: 1 }],
    [
      1,
      courses.welcome,
      {
        status: isDone(courses.welcome.id) ? FINISHED : ENDED,
        endTime: now - 90 * DAY,
        rate: rate(courses.welcome.id),
        registerDetail: { type: 1 },
      },
    ],
  ]
  // Status is taken out of the extras so that a missing one can follow the rate: 100 is finished,
  // less or none is unfinished. Each row was pushed 11 days before the one above it, so the fourth
  // is 33 days old and the list runs from newest to oldest.
  return rows.map(([businessType, { id, name, cover }, { status, ...more } = {}], n) => ({
    id: makeId('studyTask', n),
    businessId: id,
    businessType,
    name,
    coverPath: cover,
    ...more,
    pushTime: now - n * 11 * DAY,
    status: status ?? ((more.rate ?? 0) >= 100 ? FINISHED : UNFINISHED),
  }))
}

/** Finished ones and ended ones stand by themselves; what hasn't begun is still to do. */
export const isIn = ({ status }: StudyTask, completeStatus: number): boolean =>
  completeStatus === UNFINISHED ? status < FINISHED : status === completeStatus
