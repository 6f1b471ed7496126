import { type Mark, TONES } from '@/common/format/marks'

/** What a supervisor has put together for the team. */
export interface LearningPackage {
  id: string
  name: string
  status: number
  type?: number
  coverPath?: string
  createTime?: number
  startTime?: number
  finishTime?: number
  finishPushCount?: number
}

export const PUBLISHED = 3
const WAITING: Mark = { text: 'mrl.common.property.state.27', tone: TONES.toCome }
export const packageStatus: Readonly<Record<number, Mark | undefined>> = {
  1: WAITING,
  2: WAITING,
  [PUBLISHED]: { text: 'mrl.common.property.state.02', tone: TONES.running },
  4: { text: 'mrl.train.110614', tone: TONES.over },
}
export const packageSource: Readonly<Record<number, string>> = {
  1: 'mrl.311743604647399424',
  5: 'mrl.311743474187767808',
}
