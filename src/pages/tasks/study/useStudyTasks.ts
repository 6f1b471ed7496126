/*
 * Holds the filters of the study page and turns them into requests. `params` and `showAllTask`
 * belong to the caller; the offered kinds, the menu and the query follow from them and the local
 * refs, and `getList` reads the query when a page is loaded.
 */
import { computed, ref, type Ref } from 'vue'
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
  const status = ref(UNFINISHED)
  /** The entry of the menu that was chosen. */
  const kind = ref('')
  const orderSort = ref('1')
  const period = ref<Period>()
  const counts = ref<CountsByKind>({})

  const offered = computed(() => studyKinds(params.value, status.value === ARCHIVED))
  const menu = computed(() => studyMenu(offered.value, counts.value))
  // With `showAllTask` the period takes the place of the sort order; while no period is chosen,
  // spreading undefined adds nothing.
  const query = computed(() => ({
    // Another link offers other kinds.
    type: offered.value.includes(kind.value)
      ? kindsChosen(kind.value, offered.value)
      : kindsAtFirst(params.value, offered.value),
    completeStatus: status.value,
    ...(showAllTask.value ? period.value && spanOf(period.value) : { orderSort: Number(orderSort.value) }),
  }))

  async function getList(page: PageQuery) {
    const { completeStatus, ...asked } = query.value
    const isArchive = completeStatus === ARCHIVED
    // Counts are refreshed with the first page alone and not waited for, so they don't hold up the
    // list. An empty answer keeps the earlier counts.
    if (page.page === 1)
      quietly(
        'counts of tasks',
        getTaskCount().then((known) => void (counts.value = known ?? counts.value)),
      )
    // The archive is selected by the second argument, so its 99 isn't sent as a status.
    return getTaskStudyList({ ...asked, ...page, ...(!isArchive && { completeStatus }) }, isArchive)
  }

  // Tabs can offer different kinds, so the choice is dropped and the query falls back to
  // `kindsAtFirst`.
  function chooseTab(chosen: number): void {
    status.value = chosen
    kind.value = ''
  }
  function reset(): void {
    chooseTab(UNFINISHED)
    orderSort.value = '1'
    period.value = undefined
  }
  return { status, kind, orderSort, period, menu, query, getList, chooseTab, reset }
}
