import { pictureId } from '~/local/site/pictures'
import { makeId, say, type Company } from '~/local/site/types'

/** A device of the sample company, as its data object holds it. */
export interface Device {
  id: string
  name: string
  number: string
  /** Code of its state. */
  state: string
  /** Code of its hall. */
  hall: string
  bought: string
  price: number
  keeper: string
  /** Id of the stage of its life. */
  stage: string
  checks: number
  /** Id of its picture. */
  photo: string | null
}

export const STATES = ['运行 | Running', '待检修 | Due for service', '停用 | Out of use']
export const HALLS = [
  '总装一车间 | Assembly One',
  '冲压车间 | Press shop',
  '涂装车间 | Paint shop',
  '质检中心 | Quality',
]
export const STAGES = ['到货验收 | Arrival', '安装调试 | Installation', '正式使用 | In use']
/** Some with a picture. */
const KINDS: [zh: string, en: string, picture?: string][] = [
  ['数控车床', 'CNC lathe', 'lathe'],
  ['激光切割机', 'Laser cutter'],
  ['六轴机械臂', 'Six-axis robot', 'robot'],
  ['空压机', 'Air compressor'],
  ['三坐标测量机', 'Measuring machine'],
]
const COUNT = 2000

/** Tests read and change them with `site.state('lowCodeDevices', makeDevices)`. */
export function makeDevices({ members }: Company): Device[] {
  return Array.from({ length: COUNT }, (_, n) => {
    const [zh, en, picture] = KINDS[n % KINDS.length]!
    const number = `SB-${String(n + 1).padStart(4, '0')}`
    return {
      id: makeId('lowCodeDevice', n),
      get name() {
        return `${say(zh, en)} ${n + 1}`
      },
      number,
      state: String((n * 7) % 11 < 8 ? 1 : 2 + (Math.floor(n / 4) % 2)),
      hall: String(1 + (n % HALLS.length)),
      bought: new Date(Date.UTC(2012, 0, 5 + ((n * 37) % 4700))).toISOString().slice(0, 10),
      price: 8000 + ((n * 7919) % 900) * 500,
      keeper: members[n % members.length]!.id,
      stage: makeId('lowCodeStage', n % 40 === 0 ? 0 : n % 13 === 0 ? 1 : 2),
      checks: 0,
      photo: picture ? pictureId(picture) : null,
    }
  })
}
