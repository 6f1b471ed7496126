import { computed, ref, watch, type Ref } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { upTo99 } from '@/common/format/numbers'
import { quietly } from '@/common/quietly'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PageQuery } from '@/components/lists/EListPage/usePagedList'
import { type CountsByKind, getTaskTodoList, getToDoTaskCount, type TodoItem } from '../shared/tasks.api'
import type { TaskPageParams } from '../shared/typeMenu'
import { getProcessCenter } from '../shared/workflow.api'
import { ENDED, TO_HANDLE } from './openTodo'
import { ALL, KIND, todoKinds, todoMenu } from './todoMenu'

interface Part {
  items: TodoItem[]
  recordCount: number
}
const nothing: Part = { items: [], recordCount: 0 }
/** With the tab whose answer it is: while another one is on its way, the old rows still stand. */
type Listed = TodoItem & { tab: number }

/** The to-dos of the platform, and below those of each page the steps of the company's workflows: two services, one list. */
export function useTodos(params: Ref<TaskPageParams>) {
  const status = ref(TO_HANDLE)
  const selectType = ref(ALL)
  const searchText = ref('')
  /** Nothing until the answer to the question is in. */
  const totalCount = ref<number | string>()
  const counts = ref<CountsByKind>({})
  const hasWorkflows = computed(() => useSysStore().paasTrainSwitch === 1 && useLoginStore().isLogin)

  const menu = computed(() => todoMenu(todoKinds(params.value, hasWorkflows.value), counts.value))
  const query = computed(() => ({ status: status.value, selectType: selectType.value, searchText: searchText.value }))
  watch(query, () => (totalCount.value = undefined), { flush: 'sync' })
  // Another link offers other kinds.
  watch(
    () => [params.value.type, params.value.option].join(),
    () => (selectType.value = ALL),
    { flush: 'sync' },
  )
  /** How many each service has for this question: what is beyond the end isn't asked for. */
  let known: Partial<Record<'todos' | 'steps', number>> = {}

  async function askCounts(): Promise<void> {
    const steps = hasWorkflows.value
      ? getProcessCenter({ status: 0, current: 1, size: 1 }).then(
          ({ data }) => data?.total ?? 0,
          () => 0,
        )
      : 0
    counts.value = { ...(await getToDoTaskCount()), [KIND.process]: await steps }
  }

  async function getTodos(
    { page, pageSize }: PageQuery,
    { status: tab, selectType: kind, searchText: name }: typeof query.value,
  ): Promise<Part> {
    return getTaskTodoList({ page, pageSize, status: tab, name, businessType: kind === ALL ? '' : Number(kind) })
  }
  async function getSteps(
    { page, pageSize }: PageQuery,
    { status: tab, searchText: procInstTitle }: typeof query.value,
  ): Promise<Part> {
    const { data = {} } = await getProcessCenter({ status: tab ? 1 : 0, procInstTitle, current: page, size: pageSize })
    return {
      items: (data.records ?? []).map((step) => ({ ...step, businessType: KIND.process, businessId: step.taskInstId })),
      recordCount: data.total ?? 0,
    }
  }

  async function getList(page: PageQuery): Promise<{ items: Listed[]; recordCount: number }> {
    const asked = query.value
    const isOnlySteps = asked.selectType === String(KIND.process)
    const isBeyond = (count?: number) =>
      page.page > 1 && count !== undefined && (page.page - 1) * page.pageSize >= count
    const wantsSteps = hasWorkflows.value && asked.status !== ENDED && (isOnlySteps || asked.selectType === ALL)
    if (page.page === 1) {
      known = {}
      quietly('counts of to-dos', askCounts())
    }
    const [todos, steps] = await Promise.all([
      isOnlySteps || isBeyond(known.todos) ? { ...nothing, recordCount: known.todos ?? 0 } : getTodos(page, asked),
      wantsSteps && !isBeyond(known.steps)
        ? getSteps(page, asked).catch((failure: unknown) => ({ ...nothing, failure }))
        : { ...nothing, recordCount: known.steps ?? 0 },
    ])
    if ('failure' in steps) {
      // What the other service knows is shown; nothing at all would read as "nothing to do".
      if (!todos.items.length) throw steps.failure
      showFailure(steps.failure)
    }
    if (asked === query.value) {
      known = { todos: todos.recordCount, steps: steps.recordCount }
      totalCount.value = upTo99(todos.recordCount + steps.recordCount)
    }
    return {
      items: [...todos.items, ...steps.items].map((item) => ({ ...item, tab: asked.status })),
      recordCount: Math.max(todos.recordCount, steps.recordCount),
    }
  }
  return { status, selectType, searchText, totalCount, menu, query, getList }
}
