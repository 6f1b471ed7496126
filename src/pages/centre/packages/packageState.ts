/*
 * Boils the raw numbers of a package down to what a page shows of it. `packageState` derives its
 * result afresh from four fields; the tables beside it give text keys for such numbers. Being
 * withdrawn outranks the deadline, and being withdrawn or finished hides the days left and the
 * progress.
 */
import { type Mark, TONES } from '@/common/format/marks'
import type { MemberLearningPackage } from './packages.api'

export {
  CANCELLED,
  packageStates,
  PUBLISHED,
  pushSources,
} from '~/packages/center-components/blocks/AppDirectorLearningGeneralSituation/learningPackages'

/** What a package holds. */
export const itemKinds: Readonly<Record<number, string | undefined>> = {
  1: 'mrl.common.property.resourcetype.01',
  2: 'mrl.common.property.resourcetype.02',
  3: 'mrl.common.property.resourcetype.04',
  4: 'mrl.subject.110619',
}

/**
 * The two fields number withdrawal differently, 7 in `status` and 5 in `pushStatus`; either one is
 * enough.
 */
const WITHDRAWN = { package: 7, push: 5 }
const FINISHED = 3

/** How far the member is. */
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
  // Without a number of days a package counts as processing; 0 or less closes it. Finishing
  // doesn't change the badge: 3 days left with `taskStatus` 3 give "processing", but no
  // `daysLeft`.
  return {
    progress: isWithdrawn ? 'retract' : typeof remainDays === 'number' && remainDays <= 0 ? 'closed' : 'processing',
    isWithdrawn,
    isFinished: taskStatus === FINISHED,
    daysLeft: !isWithdrawn && taskStatus !== FINISHED && Number(remainDays) > 0 ? remainDays : undefined,
    hasProgress: !isWithdrawn && taskStatus !== FINISHED,
  }
}
