import { computed, ref, shallowRef, watch } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import type { CoachPracticeRecord, CoachQuestion } from '../coach.types'
import { RIGHT, WRONG } from '../coach.types'
import type { Batch } from './batches'

/**
 * A pass through the questions of a practice. They come in batches, each when the member gets past the last one at hand.
 * `fetch` gets the record that the questions so far came with; none: a new pass begins.
 */
export function usePractice(fetch: (record?: CoachPracticeRecord) => Promise<Batch>) {
  const questions = ref<CoachQuestion[]>([])
  const questionIndex = ref(0)
  const record = shallowRef<CoachPracticeRecord>()
  /** How many questions the pass holds. */
  const recordCount = ref(0)
  const pass = ref(0)
  /** So many stood there when the last batch was asked for. */
  const asked = ref(0)

  function startAnew(): void {
    questions.value = []
    questionIndex.value = recordCount.value = asked.value = 0
    record.value = undefined
    pass.value++
  }
  const { face, data, isLoading, load } = useAnswer(() => fetch(record.value), {
    about: () => [pass.value, asked.value],
    isEmpty: ({ questions: found }) => !found.length,
    again: startAnew,
  })
  watch(
    data,
    (batch) => {
      if (!batch) return
      if (!record.value) recordCount.value = batch.record.unansweredQuestionNum ?? batch.questions.length
      record.value = batch.record
      const known = new Set(questions.value.map(({ id }) => id))
      const fresh = batch.questions.filter(({ id }) => !known.has(id))
      questions.value.push(...fresh)
      if (fresh.length || !questions.value.length) return
      // The service counted more than it has.
      recordCount.value = questions.value.length
      questionIndex.value = questions.value.length - 1
    },
    { flush: 'sync' },
  )

  const question = computed(() => questions.value[questionIndex.value])
  const isLast = computed(() => questionIndex.value === recordCount.value - 1)
  const count = (wanted?: number) =>
    questions.value.filter(({ isSubmit, isRight }) => isSubmit && (wanted === undefined || isRight === wanted)).length

  return {
    questions,
    questionIndex,
    question,
    record,
    recordCount,
    isLast,
    rightNum: computed(() => count(RIGHT)),
    wrongNum: computed(() => count(WRONG)),
    noAnswerNum: computed(() => Math.max(0, recordCount.value - count())),
    face,
    isLoading,
    load,
    next(): void {
      if (isLast.value || !question.value) return
      questionIndex.value++
      if (!question.value) asked.value = questions.value.length
    },
    startAnew,
  }
}
