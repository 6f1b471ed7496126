import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import { upTo99 } from '@/common/format/numbers'
import { quietly } from '@/common/quietly'
import type { PageQuery } from '@/components/lists/EListPage/usePagedList'
import { getTaskCount, getTaskStudyList, type CountsByKind } from '../shared/tasks.api'
import type { TaskPageParams } from '../shared/typeMenu'
import { spanOf, type Period } from './periods'
import { kindsAtFirst, kindsChosen, studyKinds, studyMenu } from './studyMenu'

export const UNFINISHED = 1
export const FINISHED = 3
export const ENDED = 4
export const ARCHIVED = 99

/** The filters of the page and what it asks for. */
export function useStudyTasks(params: Ref<TaskPageParams>, showAllTask: Ref<boolean>) {
  /** A record of its own with every choice: the same tab chosen again also empties the filter. */
  const tab = shallowRef({ status: UNFINISHED })
  const studyType = ref<string>()
  const orderSort = ref(1)
  const period = ref<Period>()
  /** Nothing until the answer to the question is in. */
  const totalCount = ref<number | string>()
  const counts = ref<CountsByKind>({})

  const offered = computed(() => studyKinds(params.value, tab.value.status === ARCHIVED))
  const menu = computed(() => studyMenu(offered.value, counts.value))
  const query = computed(() => ({
    type: studyType.value ?? kindsAtFirst(params.value, offered.value),
    completeStatus: tab.value.status,
    ...(showAllTask.value ? period.value && spanOf(period.value) : { orderSort: orderSort.value }),
  }))

  watch(
    () => JSON.stringify(query.value),
    () => (totalCount.value = undefined),
    { flush: 'sync' },
  )

  // Another link offers other kinds.
  watch(
    () => [params.value.type, params.value.option].join(),
    () => (studyType.value = undefined),
    { flush: 'sync' },
  )

  async function getList(page: PageQuery) {
    const asked = query.value
    const isArchive = asked.completeStatus === ARCHIVED
    if (page.page === 1)
      quietly(
        'counts of tasks',
        getTaskCount().then((known) => void (counts.value = known ?? counts.value)),
      )
    const answer = await getTaskStudyList(
      { ...asked, completeStatus: isArchive ? undefined : asked.completeStatus, ...page },
      isArchive,
    )
    // An earlier tab's answer may come last.
    if (JSON.stringify(asked) === JSON.stringify(query.value)) totalCount.value = upTo99(answer.recordCount)
    return answer
  }

  function chooseTab(status: number): void {
    tab.value = { status }
    studyType.value = undefined
  }
  function reset(): void {
    chooseTab(UNFINISHED)
    orderSort.value = 1
    period.value = undefined
  }
  return {
    tab,
    period,
    totalCount,
    menu,
    query,
    getList,
    chooseTab,
    reset,
    chooseType: (value: string) => void (studyType.value = kindsChosen(value, offered.value)),
    chooseOrder: (order: number) => void (orderSort.value = order),
    choosePeriod: (chosen: Period | undefined) => void (period.value = chosen),
  }
}
