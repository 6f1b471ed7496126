/*
 * Translates numeric video commands into calls of the phone's native player. A caller's list
 * carries its arguments first and the command code last; `readCommand` splits the two and looks
 * the code up in `COMMANDS`. One runner per platform then picks the name and the list that its
 * player expects. The table entries at the end only check the phone and pass the matching
 * parameters on.
 */
import { exec } from '../exec'
import type { PluginMethodArgs, PluginTable } from './table'
import { VIDEO_CONST as V } from './videoConst'

/** Actions of Android and iOS, and methods of HarmonyOS where they have another name. */
interface Command {
  /**
   * Android uses this name as it is; iOS and HarmonyOS fall back to it when they have none of
   * their own.
   */
  action: string
  ios?: string
  harmony?: string
  /**
   * A fixed list that replaces the caller's arguments. On HarmonyOS its presence also means that
   * no callbacks are passed.
   */
  list?: unknown[]
  /**
   * Goes before both `list` and the caller's arguments, on Android only.
   */
  androidList?: unknown[]
}

const COMMANDS: Partial<Record<number, Command>> = {
  [V.LOAD_CODE]: { action: 'startup', harmony: 'startUp' },
  [V.PLAY_CODE]: { action: 'play' },
  [V.PAUSE_CODE]: { action: 'pause' },
  [V.SEEK_TO_CODE]: { action: 'seekTo' },
  [V.WIFI_TIP_CODE]: { action: 'wifiTip' },
  [V.RELEASE]: { action: 'release' },
  [V.VIDEO_DEACTIVE]: { action: 'display', list: [0] },
  [V.VIDEO_ACTIVE]: { action: 'display', list: [1] },
  [V.COURSE_TIME_TIP]: { action: 'courseTimeTip', androidList: [] },
  [V.COMPLETED_PROGRESS_CODE]: { action: 'updateCompletedProgress' },
  [V.TRANSFER_INDEX]: { action: 'bringVideoToFront' },
  [V.PLAY_END_TEXT]: { action: 'showContinuePlayPrompt' },
  [V.SET_SPEED]: { action: 'setVideoRate' },
  [V.SET_DEFINITION]: { action: 'setVideoQuality' },
  [V.CONTROL_BUTTON]: { action: 'allButtonClickStatus' },
  [V.SHOW_TIP_IN_PIP]: { action: 'showTipInPip' },
  [V.SHOW_INTERACTIVE_QUIZZES]: { action: 'showInteractiveQuizzes' },
  [V.SHOW_WILL_ENTER_INTERACTIVE_TIP]: { action: 'enterInteractive', ios: 'showWillEnterInteractiveTip' },
  [V.SHOW_KNOWLEDGE_SEGMENT]: { action: 'showChapter', ios: 'showKnowledgeSegment' },
  [V.CLOSE_INTERACTIVE_MODAL]: { action: 'closeInteractiveQuizzes' },
  [V.ADD_BARRAGE_LIST]: { action: 'updateQuestionBarrageInfo' },
}

/** Takes the code off the end; a code that is no command does nothing. */
function readCommand(list: unknown): { command: Command; rest: unknown[] } | undefined {
  // A wrong call throws at once instead of going through `reject`.
  if (!Array.isArray(list)) throw new Error('a video command needs its list')
  // With [120, code] the command gets [120]. An empty list gives NaN, which finds no command.
  const command = COMMANDS[Number(list[list.length - 1])]
  return command && { command, rest: command.list ?? list.slice(0, -1) }
}

type Run = Pick<PluginMethodArgs, 'resolve' | 'reject'>

export function runOnAndroid(list: unknown, { resolve, reject }: Run): void {
  const found = readCommand(list)
  // `??` lets an empty `androidList` count, so `courseTimeTip` really goes out with no arguments.
  if (found) exec('VideoPlugin', found.command.action, found.command.androidList ?? found.rest, resolve, reject)
}

export function runOnIOS(list: unknown, { resolve, reject }: Run): void {
  const found = readCommand(list)
  if (found) window.Videoplugin?.execNative(found.command.ios ?? found.command.action, found.rest, resolve, reject)
}

/**
 * Without `answers` the method is called with its list alone; either way its direct return value
 * is handed back, or undefined if the player or the method is missing.
 */
export function runOnHarmony(list: unknown, answers?: Run): unknown {
  const found = readCommand(list)
  if (!found) return undefined
  const { command, rest } = found
  const method = command.harmony ?? command.action
  // Hiding and showing the player answers nothing.
  return answers && !command.list
    ? window.harmonyVideo?.[method]?.(rest, answers.resolve, answers.reject)
    : window.harmonyVideo?.[method]?.(rest)
}

export const videoMethods: PluginTable = {
  // Serves HarmonyOS as well, with the parameters meant for Android.
  androidVideoBusiness: (args) => {
    if (args.kind === 'android') runOnAndroid(args.androidParams, args)
    else if (args.kind === 'harmony') runOnHarmony(args.androidParams, args)
  },
  iosVideoBusiness: (args) => {
    if (args.kind === 'ios') runOnIOS(args.iosParams, args)
  },
  // Takes the same way as `androidVideoBusiness` on HarmonyOS, so a caller who uses both there
  // runs the command twice.
  harmonyVideoBusiness: (args) => {
    if (args.kind === 'harmony') runOnHarmony(args.androidParams, args)
  },
}
