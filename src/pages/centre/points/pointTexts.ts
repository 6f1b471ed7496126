import { t } from '@/common/i18n/i18n'
import type { IntegralAspect, IntegralRuleLine } from '../shared/centre.api'

/** Large figures in ten thousands, cut to two decimals. */
export const getThousand = (value?: number | null): string =>
  value && value > 10_000 ? `${Math.trunc(value / 100) / 100}${t('mrl.common.112504')}` : String(value ?? 0)

const ORDER = ['comment', 'bar', 'knowledge', 'userinfo', 'study', 'other', 'knowledge_enjoy', 'exam_competition']
export const inOrder = (aspects: readonly IntegralAspect[]): IntegralAspect[] =>
  ORDER.flatMap((type) => aspects.filter(({ aspectType }) => aspectType === type))

/** These tell the count first, then the points. */
const COUNTED = [
  'bar_view_num',
  'bar_been_care',
  'bar_discuss_num',
  'bar_praise_num',
  'lib_view',
  'lib_collect',
  'lib_download',
  'knowledge_enjoy_content_highlight',
]
/** A rule in words; its numbers stand out. */
export function ruleParts({
  ruleKey,
  descFirst,
  descSecond,
  descThird,
  ruleNum,
  ruleScore,
}: IntegralRuleLine): (string | number)[] {
  if (ruleKey === 'user_get_most' && (ruleScore ?? null) === null) return [t('mrl.102478')]
  const [first, second] = COUNTED.includes(ruleKey) ? [ruleNum, ruleScore] : [ruleScore, ruleNum]
  return [descFirst, first ?? 0, descSecond, ...(descThird ? [second ?? 0, descThird] : [])]
}
