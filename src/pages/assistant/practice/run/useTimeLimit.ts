import { onScopeDispose, ref } from 'vue'
import { now } from '@/common/clock'

const SECOND = 1000

/** The time for one question. It runs on while the app sleeps, and stands still while a finished answer is on its way. */
export function useTimeLimit(over: () => void) {
  const remainTime = ref(0)
  let end = 0
  let held: number | undefined
  let ticking: ReturnType<typeof setInterval> | undefined

  function clearRemainTime(): void {
    clearInterval(ticking)
    ticking = undefined
    held = undefined
  }
  function tick(): void {
    remainTime.value = Math.max(0, Math.ceil((end - now()) / SECOND))
    if (remainTime.value) return
    clearRemainTime()
    over()
  }
  function startLimitTime(seconds: number, since = now()): void {
    clearRemainTime()
    end = since + seconds * SECOND
    ticking = setInterval(tick, SECOND)
    tick()
  }
  function hold(isHeld: boolean): void {
    if (isHeld && ticking !== undefined) {
      const left = end - now()
      clearRemainTime()
      held = left
    } else if (!isHeld && held !== undefined) startLimitTime(held / SECOND)
  }
  onScopeDispose(clearRemainTime)
  return { remainTime, startLimitTime, clearRemainTime, hold }
}
