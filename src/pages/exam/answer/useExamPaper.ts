import { computed, ref, shallowRef } from 'vue'
import { now } from '@/common/clock'
import { RequestFailure } from '@/common/request/failure'
import { readText } from '@/common/stored'
import {
  type FacePicture,
  getAnsweredPaper,
  getAnswers,
  getExamBasicAction,
  getPaperOrder,
  openPaper,
} from '../shared/exam.api'
import type { ExamQuestion, ExamWithPaper, OrderEntry, PaperMode } from '../shared/exam.types'
import { type AnswerBook, openAnswerBook } from '../shared/paper/answerCache'
import { countAnswers, countResults, countTotal, hidesScore, isHeldBack } from '../shared/paper/counts'
import { readQuestions, sortQuestion } from '../shared/paper/readPaper'

/** What is asked for isn't there. */
const NOTHING = 30117

export type ExamPageType = 'answer-paper' | 'score-detail' | 'answer-records'

/** A list, or its JSON text. */
const readOrder = (order: unknown): OrderEntry[] | undefined => {
  const list = readText(order, order)
  return Array.isArray(list) ? list : undefined
}
/** The order in which this attempt sees its questions; nothing where everybody has the paper's own. */
async function loadQuestionOrder({
  id,
  paper,
  paperSortRule,
  examRecord: { orderContent },
}: ExamWithPaper): Promise<OrderEntry[] | undefined> {
  if (paperSortRule === 1) return undefined
  // The time runs: without an order the paper stands as it was written.
  const ask = () =>
    getPaperOrder({ examId: id, paperInstanceId: paper.id }).catch((failure: unknown) => console.warn('order', failure))
  return readOrder(orderContent) ?? readOrder(await ask())
}

const noteOf = ({ id: examId, name, examRecord: { id: examRecordId, endTime }, currentTime }: ExamWithPaper) => ({
  examRecordId,
  examId,
  name,
  endTime,
  offset: (currentTime ?? now()) - Date.now(),
})

/** One attempt: its paper, what the member answered, and the counts of both. */
export function useExamPaper() {
  const exam = shallowRef<ExamWithPaper>()
  const questions = ref<ExamQuestion[]>([])
  const mode = computed<PaperMode>(() => ({
    kind: isAnswering.value ? 'answer' : 'result',
    // Points and right answers of the single questions would give away what is held back.
    showAnswerRule: exam.value && isHeldBack(exam.value) ? -1 : (exam.value?.showAnswerRule ?? 1),
    isShowParsing: Boolean(exam.value?.isShowParsing),
    isOnePage: exam.value?.paperShowRule === 1,
    allowUploadPic: exam.value?.allowUploadPic,
  }))
  const isAnswering = ref(false)
  let book: AnswerBook | undefined

  async function load(
    id: string,
    type: ExamPageType,
    recordId?: string,
    picture?: FacePicture,
  ): Promise<ExamWithPaper> {
    const isOpen = type === 'answer-paper'
    const attempt = isOpen ? '' : recordId || (await getExamBasicAction(id)).examRecord?.topScoreRecordId || ''
    if (!isOpen && !attempt) throw new RequestFailure(422, { errorCode: NOTHING }, 'never taken')
    const loaded = isOpen ? await openPaper(id, picture) : await getAnsweredPaper(attempt)
    const [order, answers] = await Promise.all([
      loadQuestionOrder(loaded),
      isOpen ? getAnswers(loaded.examRecord.id) : [],
    ])
    isAnswering.value = isOpen
    questions.value = readQuestions(sortQuestion(loaded.paper.questions, order))
    // The notes are laid on what the page shows, not on a copy.
    book = isOpen ? openAnswerBook(noteOf(loaded), questions.value, answers) : undefined
    exam.value = loaded
    return loaded
  }

  const counts = computed(() => countAnswers(questions.value))
  const results = computed(() => countResults(questions.value))
  /** Hundredths; the server's own sum as soon as there is one. */
  const score = computed(() => {
    if (!exam.value || hidesScore(exam.value)) return null
    return exam.value.examRecord.score ?? countTotal(questions.value)
  })
  return {
    exam,
    questions,
    mode,
    load,
    counts,
    results,
    score,
    book: () => book!,
  }
}
