/*
 * Keeps the filters of the to-do list and loads its pages. Tab, kind and search text feed `query`,
 * from which `getList` asks the platform's to-dos and the workflow steps side by side and joins
 * them into one page. The first page also refreshes the counts in the menu.
 */
import { computed, ref, type Ref } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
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
/**
 * Shared by every empty result, so its list must not be changed in place.
 */
const nothing: Part = { items: [], recordCount: 0 }

/** The to-dos of the platform, and below those of each page the steps of the company's workflows: two services, one list. */
export function useTodos(params: Ref<TaskPageParams>) {
  const status = ref(TO_HANDLE)
  const selectType = ref(ALL)
  const searchText = ref('')
  const counts = ref<CountsByKind>({})
  const hasWorkflows = computed(() => useSysStore().paasTrainSwitch === 1 && useLoginStore().isLogin)

  const kinds = computed(() => todoKinds(params.value, hasWorkflows.value))
  const menu = computed(() => todoMenu(kinds.value, counts.value))
  const query = computed(() => ({
    status: status.value,
    // Another link offers other kinds.
    kind: kinds.value.includes(selectType.value) ? selectType.value : ALL,
    text: searchText.value,
  }))

  async function askCounts(): Promise<void> {
    // Sent before the other counts are awaited, so both run at once. One record is enough, as only
    // the total is used, and a failure counts as 0 instead of spoiling the other numbers.
    const steps = hasWorkflows.value
      ? getProcessCenter({ status: 0, current: 1, size: 1 }).then(
          ({ data }) => data?.total ?? 0,
          () => 0,
        )
      : 0
    counts.value = { ...(await getToDoTaskCount()), [KIND.process]: await steps }
  }

  async function getSteps({ page, pageSize }: PageQuery): Promise<Part> {
    const { data = {} } = await getProcessCenter({
      status: query.value.status ? 1 : 0,
      procInstTitle: query.value.text,
      current: page,
      size: pageSize,
    })
    // Given a kind and a `businessId`, a step can be shown and opened like any other to-do.
    return {
      items: (data.records ?? []).map((step) => ({ ...step, businessType: KIND.process, businessId: step.taskInstId })),
      recordCount: data.total ?? 0,
    }
  }

  async function getList(page: PageQuery): Promise<Part & { total: number }> {
    const { status: tab, kind, text: name } = query.value
    const isOnlySteps = kind === String(KIND.process)
    const wantsSteps = hasWorkflows.value && tab !== ENDED && (isOnlySteps || kind === ALL)
    // Not awaited: the list neither waits for the counts nor fails with them.
    if (page.page === 1) quietly('counts of to-dos', askCounts())
    // A failure of the to-dos rejects the whole page, while one of the steps is caught and carried
    // along as `failure` to be weighed below.
    const [todos, steps] = await Promise.all([
      isOnlySteps
        ? nothing
        : getTaskTodoList({ ...page, status: tab, name, businessType: kind === ALL ? '' : Number(kind) }),
      wantsSteps ? getSteps(page).catch((failure: unknown) => ({ ...nothing, failure })) : nothing,
    ])
    if ('failure' in steps) {
      // What the other service knows is shown; nothing at all would read as "nothing to do".
      if (!todos.items.length) throw steps.failure
      showFailure(steps.failure)
    }
    // Both services are asked for the same page number, so paging has to go on until the longer
    // one ends. With 25 to-dos and 12 steps `recordCount` is 25, while `total` is 37.
    return {
      items: [...todos.items, ...steps.items],
      recordCount: Math.max(todos.recordCount, steps.recordCount),
      total: todos.recordCount + steps.recordCount,
    }
  }
  return { status, selectType, searchText, menu, query, getList }
}
