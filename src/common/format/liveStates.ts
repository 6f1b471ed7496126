import { type Mark, TONES } from './marks'

/** How a live stands; the last one is over and can be watched again. */
export const LIVE_STATES: Readonly<Record<number, Mark | undefined>> = {
  1: { text: 'mrl.105058', tone: TONES.toCome },
  2: { text: 'mrl.203070', tone: TONES.running },
  3: { text: 'mrl.105074', tone: TONES.over },
  4: { text: 'mrl.live.state.replay', tone: TONES.special },
}
