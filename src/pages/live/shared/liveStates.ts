/*
 * Gives each status of a live the text key and tone it is shown with; a number outside 1 to 4
 * yields undefined.
 */
import { type Mark, TONES } from '@/common/format/marks'
import { ENDED, LIVE, NOT_STARTED } from './live.types'

const WITH_REPLAY = 4
/** How a live stands. */
export const LIVE_STATES: Readonly<Record<number, Mark | undefined>> = {
  [NOT_STARTED]: { text: 'mrl.105058', tone: TONES.toCome },
  [LIVE]: { text: 'mrl.203070', tone: TONES.running },
  [ENDED]: { text: 'mrl.105074', tone: TONES.over },
  [WITH_REPLAY]: { text: 'mrl.live.state.replay', tone: TONES.special },
}
