import { formValidators } from '@/common/format/validators'
import { linesToMarkup } from '@/common/html/markupText'
import { t } from '@/common/i18n/i18n'

export const LONGEST = 3000
/** The editor closes each text with a line break. */
const withoutLastBreak = (text: string): string => text.replace(/\n$/, '')
/** As it is sent: comments are markup, and what was typed is none. */
export const asComment = (text: string): string => linesToMarkup(withoutLastBreak(text))

/** Why a comment can't be sent as it stands. */
export function mistakeIn(text: string): string | undefined {
  if (!text.trim()) return t('mrl.105195')
  if (withoutLastBreak(text).length > LONGEST) return t('mrl.1065793')
  return formValidators.checkEmoji.fn(text) ? undefined : formValidators.checkEmoji.message
}
