import { onScopeDispose, ref, type Ref } from 'vue'
import { now } from '@/common/clock'
import { twoDigits } from '@/common/format/time'
import { t } from '@/common/i18n/i18n'

/** "01:03:00:00" with days in front where there are any. */
export function writeRest(milliseconds: number): string {
  const seconds = Math.max(0, Math.ceil(milliseconds / 1000))
  const days = Math.floor(seconds / 86_400)
  return [...(days ? [days] : []), Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60, seconds % 60]
    .map(twoDigits)
    .join(':')
}

export interface Countdown {
  /** Empty before it runs. */
  text: Ref<string>
  /** The last five minutes. */
  isShort: Ref<boolean>
  isOver: Ref<boolean>
  start: (endTime: number, serverTime?: number) => void
  /** Moves the end. */
  extend: (milliseconds: number, serverTime?: number) => void
  stop: () => void
}

const SHORT = 5 * 60_000
const DAY = 86_400_000

/** Counts down to the attempt's end by the server's clock, however the phone's is set. While it is paused it stands still. */
export function useCountdown(onEnd: () => void, isPaused = () => false): Countdown {
  const text = ref('')
  const isShort = ref(false)
  const isOver = ref(false)
  let end = 0
  let offset: number | undefined
  const time = () => (offset === undefined ? now() : Date.now() + offset)
  let timer: ReturnType<typeof setInterval> | undefined

  const stop = () => clearInterval(timer)
  function tick(): void {
    if (isPaused()) return
    const rest = end - time()
    text.value = rest > 0 ? writeRest(rest) : t('mrl.103897')
    isShort.value = rest < SHORT
    isOver.value = rest <= 0
    if (rest > 0) return
    stop()
    onEnd()
  }
  function start(endTime: number, serverTime?: number): void {
    stop()
    // Not every exam has an end.
    if (!endTime) return
    end = endTime
    if (serverTime) offset = serverTime - Date.now()
    timer = setInterval(tick, 1000)
    tick()
  }
  /** A number that can't be the server's clock would keep the exam open for years. */
  const extend = (milliseconds: number, serverTime = 0) =>
    start(end && end + milliseconds, Math.abs(serverTime - time()) < DAY ? serverTime : undefined)
  onScopeDispose(stop)
  return { text, isShort, isOver, start, extend, stop }
}
