import type { MemberLearningPackage } from '../shared/centre.api'

const WITHDRAWN = { package: 7, push: 5 }
const FINISHED = 3

/** What a row shows of a package: its progress badge, the days left, the member's state and how far they are. */
export function packageState({ status, pushStatus, remainDays, taskStatus }: MemberLearningPackage) {
  const isWithdrawn = status === WITHDRAWN.package || pushStatus === WITHDRAWN.push
  return {
    progress: isWithdrawn ? 'retract' : typeof remainDays === 'number' && remainDays <= 0 ? 'closed' : 'processing',
    isWithdrawn,
    isFinished: taskStatus === FINISHED,
    daysLeft: !isWithdrawn && taskStatus !== FINISHED && Number(remainDays) > 0 ? remainDays : undefined,
    hasProgress: !isWithdrawn && taskStatus !== FINISHED,
  } as const
}
