import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import './ownTexts'

/** "您还有 3 题未作答，1 题已标记，确定要提交吗？": what is open by its key, and the sentence that follows, with its mark. */
export function openText(open: readonly (readonly [count: number, key: string])[], then = ''): string {
  const list = open.flatMap(([count, key]) => (count ? [counted(`${count} ${t(key).trim()}`)] : []))
  return `${t('mrl.103867').trim()} ${list.join(t('mrl.comma'))}${then && t('mrl.question.stop')}${then.trim()}`
}
/** The question that its text leaves without a mark. */
export const asked = (key: string): string => `${t(key).trim()}${t('mrl.question.mark')}`
