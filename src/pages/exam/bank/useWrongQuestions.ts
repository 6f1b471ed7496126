import { computed, ref } from 'vue'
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

/**
 * The member's wrong questions, loaded on as they are turned. Those answered right leave the book, so the pages behind
 * them move up: the next page is the one that now holds what wasn't seen yet.
 */
export function useWrongQuestions(depotId: () => string, pageSize: number) {
  const questions = ref<WrongItem[]>([])
  const index = ref(0)
  const total = ref(0)
  let removed = 0
  let loading: Promise<void> | undefined
  let turn = 0

  const isWhole = computed(() => questions.value.length >= total.value)
  async function loadPage(): Promise<void> {
    const own = turn
    const left = questions.value.length - removed
    const { items = [], recordCount = 0 } = await questionBankApi.getErrorListApi({
      page: Math.floor(left / pageSize) + 1,
      pageSize,
      depotId: depotId(),
    })
    if (own !== turn) return
    const known = new Set(questions.value.map(({ id }) => id))
    questions.value.push(...items.filter(({ id }) => !known.has(id)).map(read))
    total.value = recordCount + removed
  }
  const loadOn = () => (loading ??= loadPage().finally(() => (loading = undefined)))

  async function ask(): Promise<WrongItem[]> {
    turn++
    loading = undefined
    removed = 0
    questions.value = []
    index.value = 0
    await loadPage()
    return questions.value
  }
  async function next(): Promise<void> {
    index.value++
    if (!isWhole.value && !questions.value[index.value + AHEAD]) await loadOn()
  }
  /** Out of the book; it stays on the screen. */
  async function remove(questionId: string): Promise<void> {
    removed++
    try {
      await questionBankApi.removeErrorQuestion({ questionId, depotId: depotId() })
    } catch (failure) {
      removed--
      throw failure
    }
  }
  return { questions, index, total, ask, next, remove }
}
