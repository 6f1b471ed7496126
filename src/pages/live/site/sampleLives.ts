/*
 * Builds a short list of sample lives from compact rows, one row for each room. No row holds a
 * date: starts are offsets that `fromNow` reckons from.
 */
import { picturePath } from '~/local/site/pictures'
import { bilingual, fromNow, makeId } from '~/local/site/types'
import type { RoomBasics } from './liveBook'

const HOUR = 3_600_000

/** Lives of the week that only the live pages know. */
export function sampleLives(): RoomBasics[] {
  // The order in a row must match the destructuring below. `startsIn` is in hours and negative for
  // what has been; in these rows status 1 goes with a start ahead and status 3 with one behind.
  const lives: [
    name: [string, string],
    about: [string, string],
    status: number,
    startsIn: number,
    minutes: number,
    picture: string,
    visitors: number,
    topic: RoomBasics['topic'],
  ][] = [
    [
      ['夜班交接：三分钟说清楚', 'Handing Over a Night Shift'],
      ['交接单怎么写，哪些话必须当面说。', 'What belongs on the sheet, and what has to be said.'],
      1,
      0.6,
      30,
      'night',
      0,
      'safety',
    ],
    [
      ['刀具寿命怎么看', 'How Long Does a Tool Last?'],
      ['从切屑颜色到振动曲线。', 'From the colour of the chips to the vibration curve.'],
      1,
      26,
      60,
      'lathe',
      0,
      'lean',
    ],
    [
      ['客户投诉复盘：一颗松动的螺栓', 'One Loose Bolt: a Complaint Reviewed'],
      ['质量部带您回看整条线索。', 'Quality walks you through the trail.'],
      3,
      -72,
      40,
      'bolt',
      218,
      'quality',
    ],
    [
      ['叉车安全十问', 'Ten Questions on Forklifts'],
      ['现场提问，现场回答。', 'Asked and answered on the floor.'],
      3,
      -120,
      55,
      'truck',
      164,
      'safety',
    ],
  ]
  // A start of 0.6 hours becomes 2,160,000 ms. The position goes into the id, so a row put in the
  // middle shifts the ids of those after it.
  return lives.map(([name, description, status, startsIn, minutes, picture, visitors, topic], n) => ({
    id: makeId('sample live', n),
    service: 'vhall',
    status,
    minutes,
    visitors,
    topic,
    startTime: fromNow(startsIn * HOUR, HOUR / 4),
    about: bilingual({ cover: picturePath(picture) }, { name, description }),
  }))
}
