/*
 * Wraps a media element in the methods and events of a web player and mirrors its condition in
 * reactive state. Calls on `player` act on the element; the element's events come back through
 * `media`, whose keys are the event names to bind, and these update the state and raise the
 * player's own events. What is wanted (playing, speed, position) is kept apart from what the
 * element does, so it can be applied once the media is ready.
 */
import { onBeforeUnmount, reactive, type Ref } from 'vue'
import { makeMediaSource } from './mediaSource'
import type { OwnPlayer, WebPlayerEvent } from './webPlayer.types'

/**
 * The duration is NaN before the metadata is there and Infinity for an endless stream; both become
 * 0.
 */
const known = (seconds: number) => (Number.isFinite(seconds) ? seconds : 0)

/** Drives a media element as players from outside are driven, and tells the controls how it stands. */
export function useOwnPlayer(element: Readonly<Ref<HTMLVideoElement | null>>) {
  const state = reactive({
    playing: false,
    waiting: false,
    isMuted: false,
    time: 0,
    duration: 0,
    buffered: 0,
    cover: '',
    status: 'init',
  })
  const handlers = new Map<WebPlayerEvent, (() => void)[]>()
  const raise = (event: WebPlayerEvent) => handlers.get(event)?.forEach((handler) => handler())

  let address = ''
  let rate = 1
  let isOver = false
  /** Somebody wants it to play, whether or not it can yet. */
  let isWanted = false
  /** Where it shall stand; iPhones may only take it once they can play. */
  let place: number | undefined

  // Reached from the element's error event, the media source and a rejected load alike. After
  // `dispose` it stays silent, since taking the address away may itself cause errors.
  function fail(error: unknown): void {
    if (isOver) return
    console.warn('video', error)
    Object.assign(state, { waiting: false, playing: false, status: 'error' })
    raise('error')
  }
  const source = makeMediaSource(fail)

  async function start(): Promise<void> {
    try {
      await element.value?.play()
    } catch (error) {
      // Web views want a tap before the first sound: the big button asks for it. The rest is a pause or another address on the way.
      if ((error as Error).name !== 'NotAllowedError') return
      isWanted = state.waiting = false
    }
  }

  const media = {
    // Loading puts an element back to its default speed, so the chosen rate is set again here. A
    // wish to play made before the load is carried out here too.
    loadedmetadata(): void {
      state.duration = known(element.value?.duration ?? 0)
      if (element.value) element.value.playbackRate = rate
      raise('loadeddata')
      if (isWanted) void start()
      else state.waiting = false
    },
    // Repeats an early seek that the element didn't take: wanted 90 and standing at 0, it jumps;
    // at 89.5 it is left alone.
    canplay(): void {
      const at = place
      place = undefined
      state.waiting = false
      if (element.value && at !== undefined && Math.abs(element.value.currentTime - at) > 1)
        element.value.currentTime = at
    },
    waiting: () => void (state.waiting = true),
    playing: () => void Object.assign(state, { waiting: false, status: 'playing' }),
    play(): void {
      Object.assign(state, { playing: true, status: 'play' })
      raise('play')
    },
    pause(): void {
      // A call, a headset that is pulled out: loading again must not start it.
      if (element.value?.paused) isWanted = false
      Object.assign(state, { playing: false, waiting: false, status: 'pause' })
      raise('pause')
    },
    ended(): void {
      isWanted = false
      Object.assign(state, { playing: false, status: 'ended' })
      raise('ended')
    },
    timeupdate(): void {
      // While a seek is pending the shown time stays at the wanted second instead of falling back
      // to the element's old one.
      if (place === undefined) state.time = element.value?.currentTime ?? 0
      raise('timeupdate')
    },
    progress(): void {
      const { buffered } = element.value ?? {}
      // Only the end of the last buffered range counts, even if there are gaps before it.
      state.buffered = buffered?.length ? buffered.end(buffered.length - 1) : 0
    },
    durationchange: () => void (state.duration = known(element.value?.duration ?? 0)),
    volumechange: () => void (state.isMuted = element.value?.muted ?? false),
    error: () => fail(element.value?.error),
  }

  const player: Omit<OwnPlayer, 'tag'> = {
    play(): void {
      isWanted = true
      void start()
    },
    pause(): void {
      isWanted = false
      element.value?.pause()
    },
    paused: () => element.value?.paused ?? true,
    seek(second): void {
      state.time = second
      if (!element.value) return
      // Below this ready state the second is remembered for `canplay` as well as set at once.
      place = element.value.readyState < HTMLMediaElement.HAVE_FUTURE_DATA ? second : undefined
      element.value.currentTime = second
    },
    getCurrentTime: () => place ?? element.value?.currentTime ?? 0,
    getDuration: () => known(element.value?.duration ?? 0),
    setSpeed(wanted): void {
      rate = wanted
      if (element.value) element.value.playbackRate = wanted
    },
    loadByUrl(wanted): void {
      if (!element.value) return
      address = wanted
      // A pending position belongs to the old address, so a seek for the new one must come after
      // this call.
      place = undefined
      Object.assign(state, { waiting: isWanted, status: 'loading', buffered: 0, isMuted: element.value.muted })
      source.load(element.value, wanted).catch(fail)
    },
    getSourceUrl: () => address,
    setPlayerSize(width, height): void {
      const box = element.value?.closest<HTMLElement>('.prism-player')
      if (box) Object.assign(box.style, { width, height })
    },
    setCover: (cover) => void (state.cover = cover),
    getStatus: () => state.status,
    // Handlers add up and run in the order they were added.
    on: (event, handler) => void handlers.set(event, [...(handlers.get(event) ?? []), handler]),
    dispose(): void {
      // Runs again on unmounting, even if the caller has already disposed of the player.
      if (isOver) return
      element.value?.pause()
      isOver = true
      source.release()
      // Removing the address alone wouldn't stop the download; `load` makes the element let go of
      // it.
      element.value?.removeAttribute('src')
      element.value?.load()
    },
  }
  onBeforeUnmount(player.dispose)

  return { state, media, player, raise }
}
