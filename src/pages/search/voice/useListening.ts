import { ref, type Ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'

/** Nobody has said anything for so long: the phone stops listening. */
const SILENCE = 10_000

/** The phone's speech recognition: partial texts, then one that is final. */
export function useListening(text: Ref<string>, onFinal: (text: string) => void) {
  /** Recognition is running. */
  const recognition = ref(false)
  let timer1: ReturnType<typeof setTimeout> | undefined
  let timerStart: ReturnType<typeof setTimeout> | undefined
  /** A phone may still answer for a recognition that was ended. */
  let run = 0

  const clearTimer = () => {
    clearTimeout(timer1)
    clearTimeout(timerStart)
  }
  function stop(): void {
    run++
    clearTimer()
    if (recognition.value) quietly('voice', dispatch('voiceAsBusiness', 'stopAsr'))
    recognition.value = false
  }
  function finish(): void {
    stop()
    onFinal(text.value)
  }
  function start(delay = 0): void {
    stop()
    if (!root.isConnectNetwork) return
    const own = run
    recognition.value = true
    timer1 = setTimeout(finish, SILENCE + delay)
    timerStart = setTimeout(
      () =>
        quietly(
          'voice',
          dispatch('voiceAsBusiness', 'startAsr', ({ data: { code, content } }) => {
            if (own !== run) return
            text.value = content
            clearTimer()
            if (String(code) === '0') finish()
          }),
        ),
      delay,
    )
  }
  return { recognition, start, stop, finish }
}
