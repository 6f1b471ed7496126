import { computed, ref, shallowRef } from 'vue'
import { useLeft } from '@/common/navigation/useLeft'
import { quietly } from '@/common/quietly'
import { isRefused } from '@/common/request/failure'
import { serverTypeOf } from '../shared/practiceRules'
import { type Answered, confirmed, countSheet, getMemberRule, handleAnswerRecords } from './paper'
import {
  getErrorEnterApi,
  getErrorSubmitApi,
  getExamPaperApi,
  getRemainTime,
  getSubmitPaperApi,
  type PostPracticeRecord,
  setCacheAnswer,
} from './postPractice.api'
import {
  type CachedRecord,
  clearPractice,
  keepRecord,
  keepResult,
  openRecord,
  readRecord,
  readResult,
  secondsLeft,
} from './practiceCache'

export interface PaperTarget {
  practiceId: string
  /** 1 the challenge, 2 to 4 each day, week and month; 0 the book of wrong questions. */
  practiceType: number
  /** To look at what is handed in. */
  from?: 'all' | 'wrong'
}

const submit = (
  { id, practiceId, practiceType }: Pick<CachedRecord, 'id' | 'practiceId' | 'practiceType'>,
  questions: readonly Answered[],
) =>
  getSubmitPaperApi({
    answerRecords: JSON.stringify(handleAnswerRecords(questions)),
    recordId: id,
    practiceId,
    type: serverTypeOf(practiceType),
  })

/** One attempt: its questions, what the member made of them, and how it is handed in, once. */
export function usePostPaper({ practiceId, practiceType, from }: PaperTarget) {
  const isBook = !practiceType
  const isAttempt = !isBook && !from
  const record = shallowRef<PostPracticeRecord>()
  const questions = ref<Answered[]>([])
  const index = ref(0)
  const current = computed(() => questions.value[index.value])
  const sheet = computed(() => countSheet(questions.value))
  const isLast = computed(() => index.value === questions.value.length - 1)
  const isHandedIn = ref(false)
  const isLeft = useLeft()

  /** Gives the seconds that are left; nothing if the answer comes too late to be of use. */
  async function load(): Promise<number | undefined> {
    if (from) {
      const looked = readResult() && readRecord()
      record.value = looked
      questions.value = (looked?.paper.questionCopies ?? []).filter(({ isCorrect }) => from === 'all' || !isCorrect)
      return 0
    }
    const kept = isAttempt ? openRecord(practiceId, practiceType) : undefined
    const other = isAttempt && !kept && !readResult() ? readRecord() : undefined
    // Another practice whose hand-in failed: its answers stand only on this phone, which has room for one.
    if (other)
      await submit(other, other.paper.questionCopies).catch((failure: unknown) => {
        if (!isRefused(failure)) throw failure
        console.warn('earlier practice', failure)
      })
    const own =
      kept ??
      (isBook
        ? await getErrorEnterApi({ practiceId })
        : await getExamPaperApi({ practiceId, type: serverTypeOf(practiceType) }))
    // Whoever tried again on a slow line, or has left, may be answering already.
    if (!kept && (record.value || isLeft())) return undefined
    record.value = own
    questions.value = own.paper.questionCopies
    index.value = Math.min(kept?.curIdx ?? 0, Math.max(0, questions.value.length - 1))
    if (!kept) {
      if (isAttempt) clearPractice()
      return own.cacheTime ?? own.questionTime
    }
    const ownCount = secondsLeft(kept)
    // For a whole paper the service's clock counts; without a line this phone's goes on.
    return practiceType === 1 ? ownCount : getRemainTime(kept.id).catch(() => ownCount)
  }

  function keep(seconds: number): void {
    if (!isAttempt || isHandedIn.value || !record.value) return
    keepRecord({
      ...record.value,
      practiceType,
      cacheTime: seconds,
      curIdx: index.value,
      paper: { questionNum: questions.value.length, questionCopies: questions.value },
    })
  }
  const tellAnswers = () =>
    quietly(
      'answers so far',
      setCacheAnswer({
        recordId: record.value!.id,
        answerRecords: JSON.stringify(handleAnswerRecords(questions.value)),
      }),
    )

  /** With nothing chosen it is wrong. */
  function confirm(): Answered {
    const judged = (questions.value[index.value] = confirmed(current.value!))
    const { id: questionCopyId, questionId: originalQuestionId } = judged
    if (isAttempt) tellAnswers()
    else if (judged.isCorrect)
      quietly('out of the book', getErrorSubmitApi({ practiceId, questionCopyId, originalQuestionId }))
    return judged
  }
  /** Gives whether it is in the book now. */
  function mark(): boolean {
    const isKept = !current.value!.isFavorite
    current.value!.isFavorite = isKept
    tellAnswers()
    return isKept
  }

  let sending: Promise<void> | undefined
  /** Every road out comes here; whoever comes second waits for the first. What failed may be tried again: the service counts it once. */
  const handIn = (): Promise<void> =>
    (sending ??= submit({ id: record.value!.id, practiceId, practiceType }, questions.value)
      .then((answer) => {
        keep(0)
        isHandedIn.value = true
        keepResult(getMemberRule(answer, sheet.value.correctNum))
      })
      .finally(() => (sending = undefined)))

  return {
    isBook,
    isAttempt,
    record,
    questions,
    index,
    current,
    sheet,
    isLast,
    isHandedIn,
    load,
    keep,
    confirm,
    mark,
    handIn,
  }
}
