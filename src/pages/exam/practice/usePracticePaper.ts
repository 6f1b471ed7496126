import { computed, ref, shallowRef } from 'vue'
import { isRefused } from '@/common/request/failure'
import { keepStored, readStored } from '@/common/stored'
import { judge, readItem } from '@/components/questions/practise/judge'
import type { AnswerAnalysis, PractiseItem } from '@/components/questions/practise/practise.types'
import {
  type AnswerEntry,
  type From,
  getPracticeDetail,
  getPracticeEnter,
  type PracticePaper,
  type PracticeQuestion,
  type PracticeResumeRecord,
} from './practice.api'

/** How the page is opened: to answer, to look at the wrong ones, at all, or to begin again. */
export type WriteType = '1' | '2' | '3' | '4'

export interface Written extends PractiseItem {
  originalQuestionId: string
  analysis?: AnswerAnalysis
  chosen: string[]
  isSubmitted: boolean
  isCorrect?: boolean
  /** In the book of wrong questions: by itself after a wrong answer, or by the member. */
  isFavorite?: boolean
}
/** Kept until the app is closed: the result page and the look back read it. */
export interface PracticeResultRecord {
  practiceId: string
  practiceName: string
  questionsList: Written[]
  seconds: number
}
export const resultKey = (practiceId: string, memberId: string): string => `PracticeResult-${practiceId}-${memberId}`

function write(question: PracticeQuestion, entry?: AnswerEntry): Written {
  const item = readItem(question)
  const chosen = entry?.answer ? entry.answer.split(',') : []
  return {
    ...item,
    originalQuestionId: question.originalQuestionId,
    analysis: question.answerAnalysis,
    chosen,
    isSubmitted: chosen.length > 0,
    isCorrect: chosen.length ? judge(item, chosen).isCorrect : undefined,
    isFavorite: entry?.errorRule === 1,
  }
}

/** Begun anew for any other reason, the practice would take the place of what is saved. */
function orNothing(failure: unknown): null {
  if (!isRefused(failure)) throw failure
  return null
}

/** The questions of a practice and what the member made of them. */
export function usePracticePaper({
  id,
  from,
  type,
  memberId,
}: {
  id: string
  from: From
  type: WriteType
  memberId: string
}) {
  const isReview = type === '2' || type === '3'
  const copy = `practice_write-${from}-${id}-${memberId}`
  const paper = shallowRef<PracticePaper>()
  const questions = ref<Written[]>([])
  const name = ref('')
  const index = ref(0)

  /** Gives the seconds that were spent before; nothing if the answer comes too late to be of use. */
  async function load(): Promise<number | undefined> {
    if (isReview) {
      const result = readStored<PracticeResultRecord | undefined>(resultKey(id, memberId), undefined, sessionStorage)
      name.value = result?.practiceName ?? ''
      questions.value = (result?.questionsList ?? [])
        .filter(({ isCorrect }) => type === '3' || !isCorrect)
        // Ticked and never submitted, it was no answer.
        .map((question) => (question.isSubmitted ? question : { ...question, chosen: [] }))
      return 0
    }
    // A copy on this phone is what the end of the app cut off.
    const saved =
      readStored<PracticeResumeRecord | null>(copy, null) ??
      (type === '1' && from === 'list' ? await getPracticeDetail(id).catch(orNothing) : null)
    const { practiceRecord, practiceRecordId = '', practiceName = '' } = saved ?? {}
    const found = practiceRecord?.paper?.questions
      ? { id: practiceRecordId, practiceId: id, practiceName, memberId, paper: practiceRecord.paper }
      : await getPracticeEnter(id, from)
    // Whoever tried again on a slow line may be answering already.
    if (paper.value) return undefined
    paper.value = found
    const answers = new Map(saved?.practiceAnswerRecordList?.map((entry) => [entry.originalQuestionId, entry]))
    name.value = found.practiceName
    questions.value = found.paper.questions.map((question) => write(question, answers.get(question.originalQuestionId)))
    index.value = Math.min(questions.value.length - 1, Math.max(0, (saved?.currentIndex ?? 1) - 1))
    return Number(saved?.time) || 0
  }
  const current = computed(() => questions.value[index.value])
  function submit(): void {
    const { isCorrect } = judge(current.value!, current.value!.chosen)
    Object.assign(current.value!, { isSubmitted: true, isCorrect, isFavorite: current.value!.isFavorite || !isCorrect })
  }
  const unanswered = computed(() => questions.value.filter(({ isSubmitted }) => !isSubmitted).length)
  /** Other clients show the answers of a practice that is left half-way by the marks that are stored with them. */
  function marksOf(question: Written) {
    const { options, chosen } = question
    // Letters, also where this page says "true".
    const { right, own } = judge({ ...question, type: 1 }, chosen)
    return {
      isRight: question.isCorrect || (0 as const),
      isFavorite: question.isFavorite ? 1 : 0,
      ...(question.isSubmitted && {
        isSelect: 1,
        isAnswer: 0,
        isConfirm: 0,
        // Of several right options one is enough.
        isCorrect: Number(options.some(({ name, isRight }) => isRight && chosen.includes(name))),
        isWrong: question.isCorrect ? 0 : 1,
        correctItem: right,
        myAnswerItem: own,
      }),
    }
  }
  const entries = (hasMarks = false): AnswerEntry[] =>
    questions.value
      .filter(({ isSubmitted, isFavorite }) => isSubmitted || isFavorite)
      .map((question) => ({
        originalQuestionId: question.originalQuestionId,
        questionCopyId: question.id,
        answer: question.isSubmitted ? question.chosen.join(',') : '',
        isRight: question.isCorrect ? 1 : 0,
        errorRule: question.isFavorite ? 1 : 0,
        ...(hasMarks && marksOf(question)),
      }))
  /** Keeps what was answered on the phone, until the server has it. */
  const note = (time: number) =>
    void keepStored(copy, {
      practiceRecord: paper.value,
      practiceRecordId: paper.value?.id,
      practiceName: name.value,
      practiceAnswerRecordList: entries(),
      time,
      currentIndex: index.value + 1,
    } satisfies PracticeResumeRecord)
  const forget = () => localStorage.removeItem(copy)
  return { isReview, paper, questions, name, index, current, load, submit, unanswered, entries, note, forget }
}
