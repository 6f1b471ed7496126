/*
 * Translates the numbered answers of the phone's player into events of the page. Two tables cover
 * the codes that need no more than a name or the player itself, and `readEvent` handles those
 * whose payload has to be read, some of them differently per platform. It has no state, and leaves
 * the emitting to its caller.
 */
import { VIDEO_CONST as V } from '@/bridge/plugins/videoConst'
import type { NativePlayerEvent } from '@/contracts/players'
import type { NativePlayerEvents } from '@/components/players/VideoPlayer/player.types'

export type Platform = 'android' | 'ios' | 'harmony'
export type EventName = keyof NativePlayerEvents

/** Callbacks that bring nothing but themselves. */
const PLAIN: Partial<Record<number, EventName>> = {
  [V.VIDEO_PROGRESS_FLUSH]: 'videoprogressflush',
  [V.FULL_SCREEN_CB_CODE]: 'fullscreen',
  [V.VIDEO_BACK]: 'videoBack',
  [V.VIDEO_CHANGE_AUDIO]: 'videoChangeAudio',
  [V.CLICK_COUESE_CATALOG]: 'showCatalog',
  [V.SHOW_SHARE_MODAL]: 'openShareModal',
  [V.PLAYER_NEXT_SECTION]: 'playNextSection',
  [V.PLAYER_AGAIN]: 'playAgain',
  [V.START_PIP_CB_CODE]: 'startPip',
  [V.STOP_PIP_CB_CODE]: 'exitPip',
  [V.CLICK_KNOWLEDGE_SEGMENT]: 'clickKnowledgeSegment',
  [V.CLICK_INTERACTIVE_LEARNING_SKIP]: 'clickInteractiveLearningSkip',
}

/** Callbacks whose event carries the player. */
const OF_PLAYER: Partial<Record<number, EventName>> = {
  [V.PREPARE_CB_CODE]: 'ready',
  [V.PAUSE_CB_CODE]: 'pause',
  [V.PLAY_CB_CODE]: 'play',
  [V.COMPLETE_CB_CODE]: 'ended',
  [V.START_CB_CODE]: 'loadeddata',
  [V.PLAYING_CB_CODE]: 'timeupdate',
}

/** What an answer of the phone's player means to the page. Nothing for a code that only tells numbers, or that nobody knows. */
export function readEvent(
  event: NativePlayerEvent,
  platform: Platform,
  player: unknown,
): [name: EventName, payload?: unknown] | undefined {
  const { code, data } = event
  // The tables are asked first, so the switch sees only codes that neither of them has.
  const ofPlayer = OF_PLAYER[code]
  if (ofPlayer) return [ofPlayer, player]
  const plain = PLAIN[code]
  if (plain) return [plain]
  switch (code) {
    case V.VIDEO_TIP_TIME:
      // Turned into text first, so that the number 0 and the text '0' mean the same.
      return [String(data) === '0' ? 'timeoutCallback' : 'timeoutReset']
    case V.QUICK_NOTE:
      // iOS brings the second in `currentTime`, the other two platforms in `data`.
      return ['addNote', { addNote: true, currentTime: platform === 'ios' ? event.currentTime : data }]
    case V.EDIT_NOTE:
      return ['addNote', { addNote: false }]
    case V.PLAYER_SETTING:
      return ['openSettingModal', event]
    case V.CLICK_BARRAGE_ADD_ONE:
      // Harmony packs the comment as JSON text into `data`; elsewhere its fields lie in the event
      // itself.
      return ['clickBarrageAddOne', platform === 'harmony' ? JSON.parse(data!) : event]
    default:
      return undefined
  }
}
