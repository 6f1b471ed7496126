import type { MemberLearningPackage } from '../../shared/centre.api'

const WITHDRAWN = { package: 7, push: 5 }
const FINISHED = 3

/** Who pushed a package, and how far the member is. */
export const pushSources: Readonly<Record<number, string | undefined>> = { 1: 'mrl.102072', 5: 'mrl.course.from.07' }
export const memberStates: Readonly<Record<number, string | undefined>> = {
  1: 'mrl.common.property.state.05',
  2: 'mrl.common.property.state.06',
  3: 'mrl.common.property.state.07',
}

export interface PackageState {
  progress: 'retract' | 'closed' | 'processing'
  isWithdrawn: boolean
  isFinished: boolean
  daysLeft?: number
  hasProgress: boolean
}
/** What is shown of a package: its progress badge, the days left, the member's state and how far they are. */
export function packageState({
  status,
  pushStatus,
  remainDays,
  taskStatus,
}: Pick<MemberLearningPackage, 'status' | 'pushStatus' | 'remainDays' | 'taskStatus'>): PackageState {
  const isWithdrawn = status === WITHDRAWN.package || pushStatus === WITHDRAWN.push
  return {
    progress: isWithdrawn ? 'retract' : typeof remainDays === 'number' && remainDays <= 0 ? 'closed' : 'processing',
    isWithdrawn,
    isFinished: taskStatus === FINISHED,
    daysLeft: !isWithdrawn && taskStatus !== FINISHED && Number(remainDays) > 0 ? remainDays : undefined,
    hasProgress: !isWithdrawn && taskStatus !== FINISHED,
  }
}
