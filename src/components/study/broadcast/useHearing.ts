import { useTimeoutFn } from '@vueuse/core'
import { reactive, watch } from 'vue'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseAudioCalls, CourseAudioEvents } from '@/components/players/CourseAudio/courseAudio.types'
import type { AnyPlayer } from '@/components/players/VideoPlayer/player.types'
import type { CourseSection } from '@/contracts/course'
import type { SectionStudyCalls } from './sectionStudy'

interface Host {
  /** None between two of them. */
  section: () => CourseSection | undefined
  player: () => CourseAudioCalls | null
  counted: () => SectionStudyCalls | null
  /** With each second that is heard. */
  follow: (second: number) => void
  loaded: () => void
  played: () => void
  register: () => void
  ended: () => void
}
type Heard = 'commit' | 'pause' | 'playerEnded' | 'playerLoadeddata' | 'playerTimeupdate' | 'playerPlay' | 'touchSeek'

const DOCUMENT = 1
/** A sound that doesn't come must not keep the member from the others. */
const PATIENCE = 8000

/** How the player stands, and what it tells the study of the section that is heard. */
export function useHearing({ section, player, counted, follow, loaded, played, register, ended }: Host) {
  const study = useStudyStore()
  const state = reactive({ playing: false, loading: true, isLate: false, currentTime: 0, totalTime: 0 })
  let isHeld = false

  watch(section, () => (state.loading = true), { flush: 'sync' })
  const { start, stop } = useTimeoutFn(() => (state.isLate = true), PATIENCE, { immediate: false })
  watch(
    () => state.loading && section()?.id,
    (isWaiting) => {
      state.isLate = false
      if (isWaiting) start()
      else stop()
    },
    { immediate: true },
  )

  const on: { [K in Heard]: (...args: CourseAudioEvents[K]) => void } = {
    playerLoadeddata(made: AnyPlayer) {
      const heard = section()
      const totalTime = Math.floor(Number(made.duration?.()) || 0)
      const second = Math.floor(player()?.getVideoCurrentTime() ?? 0)
      Object.assign(state, { loading: !heard, totalTime, currentTime: second === totalTime ? 0 : second })
      // Nobody knows how long a document is until it is read out.
      if (heard?.sectionType === DOCUMENT) heard.totalTime = totalTime
      counted()?.loaded()
      loaded()
    },
    playerTimeupdate(made: AnyPlayer) {
      state.loading = !section()
      // While a finger moves through the sound nothing is played.
      if (isHeld && made.paused?.()) return
      state.currentTime = Math.floor(Number(made.currentTime?.()) || 0)
      follow(state.currentTime)
      counted()?.moved(state.currentTime)
    },
    playerPlay() {
      state.playing = true
      counted()?.played()
      if (!study.course.isRegisterCourse) register()
      played()
    },
    pause(isAtEnd) {
      state.playing = false
      counted()?.paused(isAtEnd)
    },
    playerEnded() {
      counted()?.ended()
      ended()
    },
    commit: () => counted()?.minute(),
    touchSeek: (isTouched) => void (isHeld = isTouched),
  }
  return { state, on }
}
