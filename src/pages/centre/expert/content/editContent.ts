import { openPage } from '@/common/navigation/navigation'
import { useAskStore } from '@/common/stores/ask/ask.store'
import { DISCUSSION } from '~/packages/center-components/blocks/AppExpertListItem/contentRow'
import type { ExpertContentRecord } from '../expert.api'

const ARTICLE = 2

/** Hands a record to the page that posts and answers are changed on, always with its own id: without one it would go out as something new. */
export async function editContent(record: ExpertContentRecord): Promise<void> {
  const isAnswer = record.subjectType === DISCUSSION
  const { id, content = '', img, auditStatus: status, videoId, videoPath, videoCoverPath } = record
  const ask = useAskStore()
  ask.SET_ARTICLE_ITEM({
    id,
    ...(isAnswer && { questionId: record.questionId ?? record.question?.id }),
    title: (record.title || record.question?.title) ?? '',
    content,
    text: record.contentTxt ?? record.contentText ?? '',
    img,
    status,
    videoId,
    videoPath,
    videoCoverPath,
  })
  ask.CLEAR_TABEL_ITEMS()
  for (const { topic } of record.questionTopics ?? [])
    if (topic) ask.SET_TABEL_ITEMS({ id: topic.id, name: topic.name })
  const typeFlag = isAnswer ? 'discuss' : record.type === ARTICLE ? 'article' : 'question'
  await openPage({ name: 'writeArticl', params: { handleFlag: 'edit', typeFlag } })
}
