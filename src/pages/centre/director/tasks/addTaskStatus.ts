import { now } from '@/common/clock'
import { t } from '@/common/i18n/i18n'
import type { TeamTaskRecord } from '../team.api'
import { statesOf } from './taskStates'

const EXAMS = [3, 7]
/** Those that a member works through step by step have a page of their own. */
const WITH_DETAIL = [1, 2, 5, 8, 13, 16, 19, 20]
const STUDY = [1, 2]

/** When a member can be reminded: states of the task where it must be open, and of the member; without the first, until the deadline. */
type UrgeRule = readonly [kinds: number[], task: number[] | undefined, member: number[]]
const URGE: readonly UrgeRule[] = [
  [[1, 2], undefined, [0, 1]],
  [[8, 13, 16, 19, 20], undefined, [0, 1, 2]],
  [[5], [5], [0, 1, 2]],
  [EXAMS, [5], [2, 3]],
  [[4], [3], [0]],
  [
    [6, 12],
    [0, 1],
    [1, 2, 4],
  ],
]

/** "12.50" is 12.5: zeros at the end go, those of whole numbers stay. */
function plainNumber(value: number | null | undefined, zero = '0'): string {
  if (value === null || value === undefined || Number.isNaN(value)) return '-'
  return value === 0 ? zero : String(Number(value.toFixed(2)))
}
const hundredth = (value: number | null | undefined) => (typeof value === 'number' ? value / 100 : undefined)

export interface TaskScore {
  showScore: boolean
  showGotScore: boolean
  totalScore: string
  passScore: number | string
  credit: number | string
  gotCredit: number | string
  gotScore: string
}
function scoreOf({ paperClass, passScore, credit, examRegist }: TeamTaskRecord, state: number): TaskScore {
  const CREDIT_IS_FINAL = 5
  const gained = hundredth(examRegist?.credit)
  return {
    showScore: true,
    showGotScore: ![1, 2, 3, 4].includes(state),
    totalScore: paperClass ? plainNumber(hundredth(paperClass.totalScore)) : t('mrl.no'),
    passScore: passScore || t('mrl.no'),
    credit: hundredth(credit) || t('mrl.no'),
    gotCredit: state === CREDIT_IS_FINAL ? (gained ?? '-') : plainNumber(gained, '-'),
    gotScore: plainNumber(hundredth(examRegist?.topScore)),
  }
}

export type ShownTask<Task extends TeamTaskRecord = TeamTaskRecord> = Task &
  ReturnType<typeof statesOf> & {
    buttonStatus: { showDetailButton: boolean; showCXbutton: boolean }
    labelStatus: { showLastStudyTime: boolean }
    scoreForFE: Partial<TaskScore>
    /** Chosen for a reminder about several. */
    selected?: boolean
  }

/** Completes a task with what its card shows: states, buttons and, of exams, the marks. */
export function addTaskStatus<Task extends TeamTaskRecord>(task: Task): ShownTask<Task> {
  const states = statesOf(task)
  const category = states.categoryForFE.code
  const member = states.studentStatusForFE.code
  const [, taskStates, memberStates = []] = URGE.find(([kinds]) => kinds.includes(category)) ?? []
  const isOpen = taskStates ? taskStates.includes(states.taskStatusForFE.code) : !task.endTime || now() <= task.endTime
  return Object.assign(task, states, {
    name: task.name || task.aggBusinessInfo?.name,
    buttonStatus: {
      showDetailButton: WITH_DETAIL.includes(category),
      showCXbutton: isOpen && memberStates.includes(member),
    },
    labelStatus: { showLastStudyTime: STUDY.includes(category) && member !== 0 },
    scoreForFE: EXAMS.includes(category) ? scoreOf(task, member) : {},
  })
}
