import { type Mark, TONES } from '@/common/format/marks'

/** What a supervisor has put together for the team, as their list has it. */
export interface OwnPackage {
  id: string
  name: string
  /** As in `packageStates`. */
  status: number
  /** As in `pushSources`. */
  type?: number
  coverPath?: string
  createTime?: number
  startTime?: number
  finishTime?: number
  finishPushCount?: number
}

/** Whoever was sent a package has it from this state on. */
export const PUBLISHED = 3
export const CANCELLED = 4
export const packageStates: Readonly<Record<number, Mark | undefined>> = {
  1: { text: 'mrl.center.draft', tone: TONES.toCome },
  2: { text: 'mrl.common.property.state.27', tone: TONES.toCome },
  [PUBLISHED]: { text: 'mrl.common.property.state.02', tone: TONES.running },
  [CANCELLED]: { text: 'mrl.train.110614', tone: TONES.over },
}
/** Who pushed it: a supervisor, or the system. */
export const pushSources: Readonly<Record<number, string | undefined>> = {
  1: 'mrl.311743604647399424',
  5: 'mrl.311743474187767808',
}
