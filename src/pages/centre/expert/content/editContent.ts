import { openPage } from '@/common/navigation/navigation'
import { DISCUSSION } from '~/packages/center-components/blocks/AppExpertListItem/contentRow'
import type { ExpertContentRecord } from '../expert.api'

const ARTICLE = 2

/** Opens the page that posts and answers are changed on, always with the record's own id: without one it would go out as something new. */
export async function editContent(record: ExpertContentRecord): Promise<void> {
  const { id, subjectType, type, question } = record
  const typeFlag = subjectType === DISCUSSION ? 'discuss' : type === ARTICLE ? 'article' : 'question'
  const questionId = record.questionId ?? question?.id
  await openPage({ name: 'writeArticl', params: { handleFlag: 'edit', typeFlag, id, questionId } })
}
