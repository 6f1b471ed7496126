import { type Mark, TONES } from '@/common/format/marks'
import type { MemberLearningPackage } from './packages.api'

/** Of a package itself: whoever was sent it has it from the third state on. */
export const PUBLISHED = 3
export const CANCELLED = 4
export const packageStates: Readonly<Record<number, Mark | undefined>> = {
  1: { text: 'mrl.centre.package.draft', tone: TONES.toCome },
  2: { text: 'mrl.centre.package.unpublished', tone: TONES.toCome },
  [PUBLISHED]: { text: 'mrl.centre.package.published', tone: TONES.running },
  [CANCELLED]: { text: 'mrl.centre.package.cancelled', tone: TONES.over },
}
/** What it holds. */
export const itemKinds: Readonly<Record<number, string | undefined>> = {
  1: 'mrl.common.property.resourcetype.01',
  2: 'mrl.common.property.resourcetype.02',
  3: 'mrl.common.property.resourcetype.04',
  4: 'mrl.subject.110619',
}

const WITHDRAWN = { package: 7, push: 5 }
const FINISHED = 3

/** Who pushed a package, and how far the member is. */
export const pushSources: Readonly<Record<number, string | undefined>> = { 1: 'mrl.102072', 5: 'mrl.course.from.07' }
export const memberStates: Readonly<Record<number, Mark | undefined>> = {
  1: { text: 'mrl.common.property.state.05', tone: TONES.toCome },
  2: { text: 'mrl.common.property.state.06', tone: TONES.running },
  [FINISHED]: { text: 'mrl.common.property.state.07', tone: TONES.passed },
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
