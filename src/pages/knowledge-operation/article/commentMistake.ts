import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'

const MOST = 500
/** What is wrong with a comment, if anything; each picture counts as one character. */
export function commentMistake(markup: string, plain: string): string | undefined {
  const pictures = markup.match(/<img\b[^>]*emoji-img-input/g)?.length ?? 0
  if (!plain.trim() && !pictures) return t('mrl.104613')
  if (plain.replace(/\n/g, '').length + pictures > MOST) return t('mrl.118732', { count: MOST })
  return formValidators.checkEmoji.fn(markup) ? undefined : t('mrl.1065564')
}
