import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'
import '../ownTexts'

/** Markup of a box that is written in, as it is kept: without what browsers put into empty lines. */
export const deleteBrAndSpace = (markup?: string | null): string =>
  (markup ?? '')
    .replace(/&nbsp;/g, '')
    .replace(/<div><br><\/div>/gi, '')
    .replace('<br>', '')
    .trim()

const deleteBr = (text: string): string => text.replace(/\n/g, '').trim()

/** Pictures of the emoji panel travel as their codes: "&#xemoji7;". */
export const handleEmoij = (markup: string): string =>
  markup.replace(/<img\b[^>]*?\sunicode=(["'])(.*?)\1[^>]*>/gi, '&#x$2;')

const MOST = 3000
const noEmoji = (text: string) => (formValidators.checkEmoji.fn(text) ? undefined : formValidators.checkEmoji.message)

/** What is wrong with a comment; each picture counts as one character. */
export function commentMistake(markup: string, plain: string): string | undefined {
  if (!markup.trim()) return t('mrl.202407')
  const pictures = markup.match(/<img\b[^>]*emoji-img-input/g)?.length ?? 0
  return deleteBr(plain).length + pictures > MOST ? t('mrl.202408') : noEmoji(markup)
}

/** The service counts replies with their markup. */
export function replyMistake(markup: string): string | undefined {
  if (!markup.trim()) return t('mrl.202407')
  return markup.replace(/\s/g, '').length > MOST ? t('mrl.202408') : noEmoji(markup)
}
