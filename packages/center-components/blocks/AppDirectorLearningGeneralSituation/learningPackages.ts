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

const [WAITING, RUNNING, ENDED] = ['mrl.common.property.state.27', 'mrl.common.property.state.02', 'mrl.train.110614']
export const packageStatus: Readonly<Record<number, string>> = { 1: WAITING, 2: WAITING, 3: RUNNING, 4: ENDED }
export const packageSource: Readonly<Record<number, string>> = {
  1: 'mrl.311743604647399424',
  5: 'mrl.311743474187767808',
}
