import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'
import type { VoteOption, VoteQuestion } from './votes.api'

export const LONGEST_QUESTION = 5000
const OPTION = 30
const lengthOf = (text: string) => text.replace(/\s/g, '').length

/** What is wrong with one text of the form; white space doesn't count. */
function checkText(text: string, limit: number, place: number, empty: string): string {
  if (!text.trim()) return `${t('mrl.197384')}${place + 1}${t(empty)}`
  if (lengthOf(text) > limit)
    return `${t('mrl.197384')}${place + 1}${t('mrl.197385')}${t('mrl.classes.tooLong', [limit])}`
  return formValidators.checkEmoji.fn(text) ? '' : formValidators.checkEmoji.message
}
export const commentValidator = (text: string, place: number): string => checkText(text, OPTION, place, 'mrl.103140')
export const Validatorattr = (text: string, place: number): string =>
  checkText(text, LONGEST_QUESTION, place, 'mrl.103142')

/** An option of a vote that was made elsewhere, as long as nobody changes it. */
export const isUntouched = ({ value, written }: VoteOption): boolean => written?.words === value

/** The first fault of a vote's questions. */
export function checkQuestions(questions: readonly VoteQuestion[]): string {
  for (const [place, { content, questionAttrs }] of questions.entries()) {
    const fault =
      Validatorattr(content, place) ||
      questionAttrs.map((one, at) => (isUntouched(one) ? '' : commentValidator(one.value, at))).find(Boolean)
    if (fault) return fault
  }
  return ''
}
