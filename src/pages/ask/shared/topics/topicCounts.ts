import { numberWithUnit } from '@/common/format/numbers'
import { t } from '@/common/i18n/i18n'
import type { CommunityTopic } from '@/contracts/ask'

/** Followers, experts and posts of a topic, in words. */
export const topicCounts = ({ watchedCount, expertCount, questionCount, articleCount }: CommunityTopic): string =>
  t('mrl.ask.topicCounts', [watchedCount, expertCount, (questionCount ?? 0) + (articleCount ?? 0)].map(numberWithUnit))
