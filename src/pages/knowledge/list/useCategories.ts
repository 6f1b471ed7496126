import { computed, ref } from 'vue'
import { getKnowledgeChildren, getKnowledgeFirstList } from '@/common/api/knowledge.api'
import { useAnswer } from '@/common/answer/useAnswer'
import type { KnowledgeCategory } from '@/contracts/knowledge'

/** The category that the list is filtered by; `children`: those that stand as tabs over the list. */
export interface CategoryChoice {
  id: string
  name: string
  children: KnowledgeCategory[]
}
export const allCategories = (): CategoryChoice => ({ id: '', name: '', children: [] })

/** The level whose children are tabs. */
const TABBED = 3

/** The menu's place in the tree. It lasts longer than the open menu: opened again, that stands where it was left. */
export function useCategories() {
  /** From the top to the level that is open. */
  const way = ref<KnowledgeCategory[]>([])
  const choice = ref(allCategories())

  const top = useAnswer(getKnowledgeFirstList, { immediate: false })
  const entered = computed(() => way.value[0]?.id)
  /** All levels below the first come at once. */
  const below = useAnswer(async () => (entered.value ? getKnowledgeChildren({ parentId: entered.value }) : []), {
    about: () => entered.value,
    isEmpty: () => false,
  })
  const childrenOf = (id: string) => (below.data.value ?? []).filter(({ parentId }) => parentId === id)

  const level = computed(() => {
    const last = way.value[way.value.length - 1]
    return last ? childrenOf(last.id) : (top.data.value ?? [])
  })

  /** Whoever goes into a category below the first level has chosen it. True: there is nothing further down. */
  function choose(category: KnowledgeCategory): boolean {
    const depth = way.value.length + 1
    const children = depth > 1 ? childrenOf(category.id) : []
    if (depth === 1 || children.length) way.value = [...way.value, category]
    if (depth > 1) choice.value = { id: category.id, name: category.name, children: depth === TABBED ? children : [] }
    return depth > 1 && !children.length
  }
  /** Back to a category of the way: it is chosen, whatever was below it isn't. */
  function goUp(at: number): void {
    const category = way.value[at]!
    way.value = way.value.slice(0, at + 1)
    const isTabbed = at + 1 === TABBED
    choice.value = { id: category.id, name: category.name, children: isTabbed ? childrenOf(category.id) : [] }
  }
  function chooseAll(): void {
    way.value = []
    choice.value = allCategories()
  }
  return { way, choice, top, below, level, choose, goUp, chooseAll }
}
export type Categories = ReturnType<typeof useCategories>
