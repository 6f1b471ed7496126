import { toast } from '@/common/feedback/feedback'
import { formValidators } from '@/common/format/validators'

/** The service takes none: the member is told at the field, not only when handing in. True: there is one. */
export function refuseEmoji(...texts: (string | undefined)[]): boolean {
  const isWrong = texts.some((text) => !formValidators.checkEmoji.fn(text))
  if (isWrong) toast(formValidators.checkEmoji.message)
  return isWrong
}
