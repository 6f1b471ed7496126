/*
 * Gives the page a player object whose methods become numbered commands to the phone. Each command
 * carries the same callback, which either stores the place and the length or passes an event on to
 * the component. Loading starts on mounting, or again through `loadCall`, and unmounting releases
 * the player. `isOver` separates this player from the next one, because both share the loading
 * flag in the store.
 */
import { onActivated, onBeforeUnmount, onDeactivated, onMounted, ref, watch } from 'vue'
import { VIDEO_CONST as V } from '@/bridge/plugins/videoConst'
import { dispatch } from '@/common/dispatch'
import { usePlayersStore } from '@/common/stores/study/players.store'
import type { NativePlayerEvent, PlayerOptions, VideoSource } from '@/contracts/players'
import type { ConcretePlayer, NativePlayerCalls } from '@/components/players/VideoPlayer/player.types'
import { isCoursePage, makeLoadRequest, saveCurrentTimeInLocalStorage } from './loadRequest'
import { type EventName, type Platform, readEvent } from './nativeEvents'

export interface NativeVideoProps {
  options: PlayerOptions
  /** The warning about mobile data is up. */
  showTips?: boolean
  sourcesList?: VideoSource[]
}
export type NativePlayer = Required<Omit<ConcretePlayer, 'src'>> & NativePlayerCalls & { src: () => void }

const METHODS = { android: 'androidVideoBusiness', ios: 'iosVideoBusiness', harmony: 'harmonyVideoBusiness' } as const

/** Drives the player that the phone draws over the web view: numbered commands go out, numbered answers come back. */
export function useNativePlayer(
  platform: Platform,
  props: NativeVideoProps,
  emit: (name: EventName, payload?: unknown) => void,
) {
  const players = usePlayersStore()
  const setLoading = (isLoading: boolean) => players.SET_LOCAL_VIDEO_PLAYER_LOADING_STATE(isLoading)
  // Taken once at setup, so that loading and releasing carry the same value even when the page has
  // changed in between.
  const courseRouteFlag = isCoursePage()
  /** As the player told them last, in seconds. */
  let progress: number | string = 0
  // The number 0 until the phone reports; from then on the text that it sent.
  let total: number | string = 0
  let isOver = false
  const hasFailed = ref(false)

  function taskCallbackDispatcher(answer: unknown): void {
    // The next player may already be loading.
    if (isOver) return
    // Any answer ends the loading, whatever its code is.
    setLoading(false)
    const event = JSON.parse(String(answer)) as NativePlayerEvent
    if (event.code === V.PROGRESS_CB_CODE) {
      // "125.5&30.2" is a length of 125.5 and a place of 30.2. This answer is stored for
      // `duration` and `currentTime` and causes no event.
      const [length = '0', second = '0'] = event.data!.split('&')
      total = length
      progress = second
      saveCurrentTimeInLocalStorage(second)
      return
    }
    const told = readEvent(event, platform, player)
    if (told) emit(...told)
  }

  function taskDispatcher(code: number, list: unknown[] = [], failed?: (reason: unknown) => void): void {
    // The phone expects the code behind the parameters: seeking to 95 is sent as ['95', 5].
    const params = [...list, code]
    const call =
      platform === 'ios'
        ? { iosParams: params, iosSuc: taskCallbackDispatcher, iosFailed: failed }
        : { androidParams: params, androidSuc: taskCallbackDispatcher, androidFailed: failed }
    // `failed` serves both the plugin's callback and a rejected dispatch. Commands without it only
    // leave a warning, so one lost command does not put the page into its failed state.
    dispatch('startPlugin', METHODS[platform], call).catch(
      failed ?? ((error: unknown) => console.warn('native player', code, error)),
    )
  }
  // A missing value is sent as empty text, so the code keeps its position as second parameter.
  const sendText = (code: number) => (value?: unknown) => taskDispatcher(code, [String(value ?? '')])
  const send = (code: number) => () => taskDispatcher(code)

  const player: NativePlayer = {
    play: send(V.PLAY_CODE),
    pause: send(V.PAUSE_CODE),
    seek: sendText(V.SEEK_TO_CODE),
    // 0 is falsy and therefore reads the place; going to the very start takes `seek(0)`.
    currentTime: (second) => (second ? (player.seek(second) as undefined) : progress),
    duration: () => total,
    src: () => undefined,
    courseTimeTip: send(V.COURSE_TIME_TIP),
    updateCompletedProgress: sendText(V.COMPLETED_PROGRESS_CODE),
    closeCourseCatalog: send(V.TRANSFER_INDEX),
    transferPlayEndText: sendText(V.PLAY_END_TEXT),
    setSpeed: sendText(V.SET_SPEED),
    setDefinition: sendText(V.SET_DEFINITION),
    controlButtonClick: sendText(V.CONTROL_BUTTON),
    showTipInPip: sendText(V.SHOW_TIP_IN_PIP),
    showWillEnterInteractiveTip: sendText(V.SHOW_WILL_ENTER_INTERACTIVE_TIP),
    showInteractiveQuizzes: sendText(V.SHOW_INTERACTIVE_QUIZZES),
    closeInteractiveModal: sendText(V.CLOSE_INTERACTIVE_MODAL),
    showKnowledgeSegment: sendText(V.SHOW_KNOWLEDGE_SEGMENT),
    addBarrageList: sendText(V.ADD_BARRAGE_LIST),
    taskDispatcher: (code, list) => taskDispatcher(code, list),
  }

  function fail(reason: unknown): void {
    console.warn('native player', reason)
    // A player that has gone must not end the loading of its successor.
    if (isOver) return
    setLoading(false)
    hasFailed.value = true
  }
  async function loadCall(): Promise<void> {
    // Cleared first, so that another attempt takes the failure off the page while it loads.
    hasFailed.value = false
    setLoading(true)
    try {
      const request = await makeLoadRequest(platform, props.options, props.sourcesList ?? [], courseRouteFlag)
      // The component may have been unmounted while the request was being made. Loading then would
      // start a player after its release.
      if (!isOver) taskDispatcher(V.LOAD_CODE, [JSON.stringify(request)], fail)
    } catch (error) {
      fail(error)
    }
  }

  onMounted(() => {
    if (players.curVideoType && props.options.sources[0]?.src) void loadCall()
  })
  watch(
    () => props.showTips,
    (isShown) => {
      if (players.curVideoType) taskDispatcher(V.WIFI_TIP_CODE, [isShown])
    },
  )
  // Vue also calls `onActivated` when a kept component is first mounted. The flag holds back the
  // command until the component has really been away.
  let isAway = false
  onDeactivated(() => {
    isAway = true
    taskDispatcher(V.VIDEO_DEACTIVE)
  })
  onActivated(() => {
    if (isAway) taskDispatcher(V.VIDEO_ACTIVE)
    isAway = false
  })
  onBeforeUnmount(() => {
    // Set before the release, so that an answer to that command is already ignored.
    isOver = true
    setLoading(false)
    taskDispatcher(V.RELEASE, [{ courseRouteFlag }])
  })

  return { player, hasFailed, loadCall, taskCallbackDispatcher }
}
