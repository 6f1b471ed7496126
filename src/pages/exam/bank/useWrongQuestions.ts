import { ref } from 'vue'
import { readItem } from '@/components/questions/practise/judge'
import type { PractiseItem } from '@/components/questions/practise/practise.types'
import { type BankQuestion, questionBankApi } from '../shared/questionBank.api'

const AHEAD = 3

interface WrongItem extends PractiseItem {
  /** What the member answered, where the service still knows: names of options, or the letters of an order. */
  own: string[]
}
const read = ({ errorAnswer = '', ...question }: BankQuestion): WrongItem => ({
  ...readItem(question),
  own: String(errorAnswer).split(',').filter(Boolean),
})

/** The member's wrong questions, loaded on as they are turned. */
export function useWrongQuestions(depotId: () => string, pageSize: number) {
  const questions = ref<WrongItem[]>([])
  const index = ref(0)
  const total = ref(0)
  let loading: Promise<void> | undefined

  async function loadPage(): Promise<void> {
    const own = questions.value
    const { items = [], recordCount = 0 } = await questionBankApi.getErrorListApi({
      page: Math.floor(own.length / pageSize) + 1,
      pageSize,
      depotId: depotId(),
    })
    // Another bank was chosen.
    if (own !== questions.value) return
    own.push(...items.map(read))
    // Those answered right leave the book; the count stays as it began.
    total.value ||= recordCount
  }
  const loadOn = () => (loading ??= loadPage().finally(() => (loading = undefined)))

  async function ask(): Promise<WrongItem[]> {
    loading = undefined
    questions.value = []
    index.value = total.value = 0
    await loadPage()
    return questions.value
  }
  async function next(): Promise<void> {
    index.value++
    if (questions.value.length < total.value && !questions.value[index.value + AHEAD]) await loadOn()
  }
  /** Out of the book; it stays on the screen. */
  const remove = (questionId: string) => questionBankApi.removeErrorQuestion({ questionId, depotId: depotId() })
  return { questions, index, total, ask, next, remove }
}
