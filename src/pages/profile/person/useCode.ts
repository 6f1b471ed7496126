import { computed, ref, type ComputedRef, type Ref } from 'vue'
import { errorMessage } from '@/common/feedback/errorCodes'
import { t } from '@/common/i18n/i18n'
import { useCodeWait } from '@/components/sign-in/fields/useCodeWait'
import { useSubmit } from '@/components/frame/Popup/useSubmit'

const WAIT = 60

interface Code {
  /** The code that the member typed. */
  code: Ref<string>
  /** Where the last code went: it proves nothing about any other number or address. */
  sentTo: Ref<string>
  seconds: Ref<number>
  /** On the button: "get a code", or the seconds until the next one. */
  label: ComputedRef<string>
  isWaiting: ComputedRef<boolean>
  ask: () => Promise<void>
  /** A code that is wrong or too old: another one may be asked for at once. */
  drop: () => void
}

/** A code that is sent to a number or an address, to prove that it is the member's. */
export function useCode(
  typed: Ref<string>,
  send: (to: string) => Promise<{ key?: number } | null>,
  message: Ref<string>,
): Code {
  const code = ref('')
  const { sentTo, seconds, start, stop } = useCodeWait(() => typed.value)
  const { isSubmitting, submit } = useSubmit(async () => {
    if (seconds.value) return
    const to = typed.value
    message.value = ''
    try {
      const answer = await send(to)
      if (Number(answer?.key) !== 1) return void (message.value = t('mrl.person.codeNotSent'))
      start(WAIT, to)
    } catch (failure) {
      message.value = errorMessage(failure)
    }
  })
  return {
    code,
    sentTo,
    seconds,
    label: computed(() => (seconds.value ? `${seconds.value}${t('mrl.202414')}` : t('mrl.214889021258731520'))),
    isWaiting: computed(() => seconds.value > 0 || isSubmitting.value),
    ask: submit,
    drop() {
      stop()
      code.value = ''
    },
  }
}
