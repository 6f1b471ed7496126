import { now } from '@/common/clock'
import type { CentreTask } from '../../api/centerHuman.api'
import { byDeadline, type OpenTask } from '../../api/openTasks.api'

/** What each kind of task is called. */
export const taskKinds: Readonly<Record<number, string>> = {
  1: 'mrl.common.property.resourcetype.01',
  2: 'mrl.common.property.resourcetype.02',
  3: 'mrl.common.property.resourcetype.04',
  4: 'mrl.common.property.resourcetype.05',
  5: 'mrl.common.property.resourcetype.03',
  6: 'mrl.common.property.resourcetype.06',
  7: 'mrl.common.property.resourcetype.12',
  8: 'mrl.common.property.resourcetype.21',
  9: 'mrl.203050',
  12: 'mrl.common.property.resourcetype.06',
  13: 'mrl.common.property.resourcetype.21',
  14: 'mrl.248349982971793408',
  15: 'OJT',
  16: 'mrl.107744',
  17: 'mrl.387392709742170112',
  18: 'mrl.114323',
  19: 'mrl.440777394794663936',
  20: 'mrl.440777464441081856',
}

/** Blocks stored before there were these kinds show them as well. */
const NEWER = ['19', '20']
export const kindsOf = ({ type = [], isNewDutyGroup }: { type?: string[]; isNewDutyGroup?: boolean }): string[] =>
  isNewDutyGroup || type.includes(NEWER[0]!) ? type : [...type, ...NEWER]

/** As the service is asked: lives and learning packages have two codes each. */
export const typeQuery = (kinds: readonly string[]): string =>
  [...kinds, ...(kinds.includes('6') ? ['12'] : []), ...(kinds.includes('8') ? ['13'] : [])].join()

const WEEK = 7 * 86_400_000
export type DueTask = CentreTask & Pick<OpenTask, 'startTime' | 'endTime'>
/** What runs out next stands first, and all that does so within a week, also where the service leaves it for later. */
export function dueFirst(tasks: readonly CentreTask[], open: readonly OpenTask[] = [], size = tasks.length): DueTask[] {
  const isSame = (task: CentreTask) => (other: CentreTask) =>
    other.businessId === task.businessId && other.businessType === task.businessType
  const soon: CentreTask[] = byDeadline(open).filter(({ endTime }, at) => !at || endTime! < now() + WEEK)
  return [...soon.map((task) => tasks.find(isSame(task)) ?? task), ...tasks.filter((task) => !soon.some(isSame(task)))]
    .slice(0, Math.max(1, size))
    .map((task) => {
      const { startTime, endTime } = open.find(isSame(task)) ?? {}
      return { ...task, startTime, endTime }
    })
}
