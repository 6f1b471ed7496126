import { PUBLISHED, type SparringAnswerRecord, type SparringDialogueEntry } from '../sparring.types'
import type { PracticeDetail } from '../kit/detail'

/** A dialogue as it was held. */
export const entriesOf = (
  records: readonly SparringAnswerRecord[] | null | undefined,
  { needAnswer, status, enableLink }: PracticeDetail,
): SparringDialogueEntry[] =>
  (records ?? []).map(({ id, question, answer, duration, filePath, fileId, humanAnswer }) => ({
    id: question.id,
    question: {
      type: 'robit',
      questionId: question.id,
      content: question.content,
      duration: Math.floor((question.duration ?? 0) / 1000),
      filePath: question.filePath,
      fileId: question.fileId,
    },
    answer: {
      type: 'user',
      content: answer,
      duration,
      filePath,
      fileId,
      answerId: id,
      visibleAnalysis: Boolean(needAnswer) || status === PUBLISHED,
    },
    linkLanguage: enableLink ? humanAnswer : undefined,
    isPast: true,
  }))
