import { numberWithUnit } from '@/common/format/numbers'
import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import type { CommunityTopic } from '@/contracts/ask'

/** Followers, experts and posts of a topic, in words. */
export const topicCounts = ({ watchedCount, expertCount, questionCount, articleCount }: CommunityTopic): string[] =>
  [
    t('mrl.ask.followers', [numberWithUnit(watchedCount)]),
    t('mrl.ask.topicExperts', [numberWithUnit(expertCount)]),
    t('mrl.ask.topicPosts', [numberWithUnit((questionCount ?? 0) + (articleCount ?? 0))]),
  ].map(counted)
