import { onBeforeUnmount, onDeactivated, toValue, type MaybeRefOrGetter } from 'vue'
import { ANTI_IDLE_RULE } from '@/common/session/rules'
import { readStored } from '@/common/stored'
import { usePlayersStore } from '@/common/stores/study/players.store'

/** The company's rule against study without a learner. Numbers also come as text. */
export interface AntiBrushRule {
  /** 1: the timer runs, and also for sound. */
  appEnableAuti?: number | string
  appAudio?: number | string
  /** Minutes without a sign of the learner. */
  appPauseTime?: number | string
  /** 1: one device at a time. */
  enableUnique?: number | string
}

/** The rule as the session keeps it for this start of the app; it may come after the page. */
const keptAntiBrushRule = (): AntiBrushRule => readStored(ANTI_IDLE_RULE, {}, sessionStorage)

const isOn = (value: unknown) => String(value) === '1'

/** Tells once when the learner has given no sign for the time that the company allows. Runs only between `start` and `stop`, and no longer than the page. */
export function useHangLessonsTimer({
  type = 'video',
  onTimeout,
}: {
  type?: MaybeRefOrGetter<'video' | 'audio'>
  onTimeout: () => void
}) {
  let checking: ReturnType<typeof setInterval> | undefined
  let startTime = 0

  function stop(): void {
    clearInterval(checking)
    checking = undefined
  }
  /** Measured by the clock: a phone that slept tells late, never early. */
  function check(limit: number): void {
    if (!(Date.now() - startTime > limit)) return
    stop()
    console.info('时间到了', limit / 1000)
    onTimeout()
  }
  /** While it runs, a second call changes nothing, unless what plays now isn't watched over. */
  function start(): void {
    const rule = keptAntiBrushRule()
    if (!isOn(rule.appEnableAuti) || (toValue(type) === 'audio' && !isOn(rule.appAudio))) return stop()
    if (checking) return
    const limit = rule.appPauseTime ? parseInt(String(rule.appPauseTime), 10) * 60_000 : 0
    startTime = Date.now()
    checking = setInterval(check, 250, limit)
  }
  /** A sign of the learner. */
  function reset(): void {
    startTime = Date.now()
  }

  // A video that goes on in its small window is still watched over.
  onDeactivated(() => usePlayersStore().isVideoPip || stop())
  onBeforeUnmount(stop)
  return { start, reset, stop }
}
