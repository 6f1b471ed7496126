import { onScopeDispose, ref, watch } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { showFailure } from '@/common/feedback/feedback'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { getTaskAnalyze, resetTaskAnalyze } from '../sparring.api'
import { GENERATION_STATUS } from '../sparring.types'

const { NOT_EXIST, GENNING } = GENERATION_STATUS
/** Milliseconds; after so many looks the member is asked. */
const PAUSE = 5000
const LOOKS = 12

/** What was made of an attempt. While it is being written the page looks again by itself. */
export function useAnalysis(recordId: () => string) {
  const { face, data: info, load, isLoading } = useAnswer(() => getTaskAnalyze(recordId()), { about: recordId })
  const isWaiting = ref(true)
  let looks = LOOKS
  let timer: ReturnType<typeof setTimeout> | undefined

  const isOpen = () => info.value && [NOT_EXIST, GENNING].some((code) => code === Number(info.value!.code))
  // One look after the other, whoever has asked for it.
  watch(isLoading, (loads) => {
    clearTimeout(timer)
    if (loads || !isOpen()) return
    isWaiting.value = looks > 0
    if (looks-- > 0) timer = setTimeout(load, PAUSE)
  })
  onScopeDispose(() => clearTimeout(timer))

  function lookAgain(): Promise<void> {
    looks = LOOKS
    isWaiting.value = true
    return load()
  }
  const { isSubmitting, submit: regenerate } = useSubmit(async () => {
    try {
      await resetTaskAnalyze(recordId())
      await lookAgain()
    } catch (failure) {
      showFailure(failure)
    }
  })
  return { face, info, load, isWaiting, lookAgain, regenerate, isSubmitting }
}
