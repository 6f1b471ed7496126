/*
 * Loads the questions of a practice in portions and brings each into the shape that the page
 * reads. For an ordinary practice the record carries the list of open sequences: a call takes up
 * to ten off its front and returns the shortened record, which the caller passes in for the next
 * portion. A guide's practice comes whole, so its record gets an empty list.
 */
import { dispatch } from '@/common/dispatch'
import { getExamQuestion, getRecordInfo, type RecordQuery } from '../coach.api'
import type { CoachPracticeRecord, CoachQuestion } from '../coach.types'
import { readQuestion } from '../questions/verdict'

export interface Batch {
  record: CoachPracticeRecord
  questions: CoachQuestion[]
}

const SIZE = 10

/** The next questions of a pass. `record` as it stands: only what has arrived is off its list, so a failure loses none. */
export async function fetchBatch(query: Omit<RecordQuery, 'recordId'>, record?: CoachPracticeRecord): Promise<Batch> {
  // An empty list counts as no list: the record is then asked for again under its own id, or as a
  // new one without an id.
  const known = record?.unansweredQuestionSequence?.length
    ? record
    : await getRecordInfo({ ...query, recordId: record?.recordId })
  const { recordId, bankCopyId, unansweredQuestionSequence: open = [] } = known
  const numbers = open.slice(0, SIZE)
  const questions = numbers.length
    ? await getExamQuestion({
        recordId,
        isOld: 1,
        questionSequences: numbers.join(),
        bankCopyId,
        projectId: query.projectId,
      })
    : []
  // Of 23 open ones, 10 go out and 13 stay; the record passed in isn't changed.
  return {
    record: { ...known, unansweredQuestionSequence: open.slice(numbers.length) },
    questions: questions.map(readQuestion),
  }
}

interface GuideOption {
  index?: number
  id?: string
  questionId?: string
}

/** The practice of a course's guide comes in one piece, its options under other names. */
export async function fetchGuideQuestions(guide: { guideStudyId: string; recordId: string }): Promise<Batch> {
  const sent = (await dispatch('getCoursePracticeListApi', guide)) as unknown as CoachQuestion[]
  // Counts only the questions that come without a sequence.
  let counted = 0
  const questions = sent.map((question) =>
    readQuestion({
      ...question,
      sequence: question.sequence ?? ++counted,
      attrs: (question.attrs ?? []).map((option) => {
        // The option's `questionId` has to move aside before its `id` takes that name.
        const { index, id, questionId } = option as GuideOption
        return { ...option, name: index ?? option.name, originQuestionId: questionId, questionId: id }
      }),
    }),
  )
  const record = { recordId: guide.recordId, unansweredQuestionNum: questions.length, unansweredQuestionSequence: [] }
  return { record, questions }
}
