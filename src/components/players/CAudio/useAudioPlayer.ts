import { nextTick, onBeforeUnmount, onMounted, reactive, useTemplateRef, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { usePlayersStore } from '@/common/stores/study/players.store'
import type { AudioOptions } from './audioOptions'
import { makeLearnClock } from './learnClock'
import { isAtEnd, keepPosition, takePosition } from './playPositions'

export interface AudioProgress {
  /** Whole seconds: listened to, where it stands, how long it is. */
  studyTime: number
  currentTime: number
  duration: number
}

/** What the host hears. `flush`: it stopped at its end. */
interface AudioHost {
  played: () => void
  moved: (event: Event) => void
  loaded: () => void
  paused: (flush: boolean) => void
  ended: () => void
}

/** Course pages forbid it while they change sections. */
export const mayPlayByTap = (): boolean => usePlayersStore().curMp3Type

/** The phone helps where it can; a browser has nothing of the kind. */
const keepAwake = (on: boolean) => quietly('phone', dispatch('controlDeviceAwake', on))

const FLUSH_FROM_END = 3
const SETTLE = 1000
/** Also of an element that has just left the page: its last events are still to come. */
const elementOf = ({ target }: Event) => target as HTMLAudioElement
const whole = (seconds: number) => (Number.isFinite(seconds) ? Math.floor(seconds) : 0)

/** Plays one sound through the instance's own element (`ref="audio"`), and counts what was listened to. */
export function useAudioPlayer(options: () => AudioOptions, host: AudioHost) {
  const audio = useTemplateRef<HTMLAudioElement>('audio')
  const state = reactive({
    playing: false,
    currentTime: 0,
    durationTime: 0,
    isMuted: false,
    hasFailed: false,
    start: 0,
    autoplay: true,
  })
  watch([() => options().start, () => options().src], ([start]) => (state.start = Number(start) || 0), {
    immediate: true,
  })
  watch(
    () => options().autoplay,
    (autoplay) => (state.autoplay = autoplay ?? true),
    { immediate: true },
  )

  const clock = makeLearnClock()
  let progress: AudioProgress | null = null
  /** Where the loaded file shall begin; iPhones may only take it once they can play. */
  let beginning: number | undefined
  let isSliderBusy = false
  let isLeaving = false
  const timers: Record<string, ReturnType<typeof setTimeout> | undefined> = {}
  function later(name: 'bind' | 'slider' | 'end', delay: number, run: () => void): void {
    clearTimeout(timers[name])
    timers[name] = setTimeout(run, delay)
  }

  async function play(): Promise<void> {
    try {
      await audio.value?.play()
    } catch (error) {
      // Web views want a tap before the first sound: the start button asks for it. The rest is a pause or another file on the way.
      if ((error as Error).name === 'NotAllowedError') state.autoplay = false
    }
  }
  const pause = () => audio.value?.pause()
  const toggle = () => (state.playing ? pause() : mayPlayByTap() ? void play() : undefined)

  function onLoaded(event: Event): void {
    const element = elementOf(event)
    host.loaded()
    state.hasFailed = false
    state.durationTime = whole(element.duration)
    const known = takePosition(options()) || state.start
    beginning = isAtEnd(known, state.durationTime) ? 0 : known
    if (beginning) element.currentTime = beginning
    if (!isLeaving && state.autoplay) void play()
  }
  function onCanplay(event: Event): void {
    const element = elementOf(event)
    if (beginning && element.currentTime < beginning - 1) element.currentTime = beginning
    beginning = undefined
  }
  function onTimeupdate(event: Event): void {
    host.moved(event)
    const { currentTime, duration } = elementOf(event)
    if (!isSliderBusy) state.currentTime = whole(currentTime)
    if (!state.durationTime) state.durationTime = whole(duration)
    clock.tick(Date.now())
  }
  function onPlay(): void {
    Object.assign(state, { playing: true, autoplay: true })
    clock.start(Date.now())
    // A feed holds several players, all of this id: one sound at a time.
    for (const other of document.querySelectorAll<HTMLAudioElement>('audio#audioPlayer'))
      if (other !== audio.value) other.pause()
    host.played()
    keepAwake(true)
  }
  function settle(flush: boolean): void {
    host.paused(flush)
    progress = null
    state.playing = false
    clock.pause()
    keepAwake(false)
  }
  const onPause = (event: Event) => {
    const { duration, currentTime } = elementOf(event)
    settle(duration - currentTime <= FLUSH_FROM_END)
  }
  function onEnded(): void {
    host.ended()
    keepAwake(false)
    later('end', 500, () => {
      clock.pause()
      clock.reset()
    })
  }
  function onError(): void {
    if (isLeaving || !options().src) return
    console.warn('audio', audio.value?.error)
    state.hasFailed = true
  }
  /** It goes on where the line broke. */
  function retry(): void {
    state.start = state.currentTime || state.start
    state.hasFailed = false
    audio.value?.load()
    void play()
  }

  /** While a finger moves the slider the sound stays where it is. */
  function drag(seconds: number): void {
    isSliderBusy = true
    state.currentTime = seconds
  }
  function seek(seconds: number, settled: () => void): void {
    drag(seconds)
    beginning = undefined
    if (audio.value) audio.value.currentTime = seconds
    later('slider', SETTLE, () => {
      isSliderBusy = false
      settled()
    })
  }
  function mute(): void {
    if (!audio.value) return
    state.isMuted = audio.value.muted = !audio.value.muted
    quietly('phone', dispatch('callHandler', 'setVolume', state.isMuted ? 0 : audio.value.volume))
  }

  /** The warning about mobile data takes the player's place: the next one goes on from here. */
  function leavePlace(): void {
    if (!audio.value) return
    state.start = audio.value.currentTime
    keepPosition(options(), state.start)
  }

  watch(
    () => usePlayersStore().attachmentsPausePLay,
    (isAsked) => {
      if (!isAsked) return
      // Taken back once every player on the page has heard it.
      void nextTick(() => usePlayersStore().ATTACHMENT_PAUSE_PLAY(false))
      settle(false)
      pause()
    },
  )
  onMounted(() =>
    later('bind', 300, () => {
      if (state.autoplay) void play()
    }),
  )
  onBeforeUnmount(() => {
    isLeaving = true
    Object.values(timers).forEach(clearTimeout)
    keepAwake(false)
    clock.reset()
    const element = audio.value
    if (!element) return
    element.pause()
    if (!root.isConnectNetwork) keepPosition(options(), element.currentTime)
    element.removeAttribute('src')
    element.load()
  })

  return {
    state,
    play,
    pause,
    toggle,
    retry,
    drag,
    seek,
    mute,
    leavePlace,
    on: {
      loadedmetadata: onLoaded,
      canplay: onCanplay,
      timeupdate: onTimeupdate,
      play: onPlay,
      pause: onPause,
      ended: onEnded,
      error: onError,
    },
    progressAPI(): AudioProgress | null {
      const element = audio.value
      if (element)
        progress = {
          studyTime: clock.seconds(),
          currentTime: whole(element.currentTime),
          duration: whole(element.duration),
        }
      return progress
    },
    resetLearnTime: clock.reset,
    replayPlay(): void {
      if (audio.value) audio.value.currentTime = 0
      void play()
    },
  }
}
