import { computed, ref, shallowRef, watch, type ComputedRef, type Ref, type ShallowRef } from 'vue'
import { useAnswer, type Face } from '@/common/answer/useAnswer'
import { showFailure } from '@/common/feedback/feedback'

export interface PageQuery { page: number; pageSize: number }
export interface PageRecord<Item> {
  items?: Item[] | null
  /** Of the whole list; missing: there is no further page. */
  recordCount?: number
  /** The owner answered out of its own store: the same page is asked for again. */
  cacheData?: unknown
}
export type GetList<Item> = (query: PageQuery) => Promise<PageRecord<Item> | null | undefined | void>

export interface PagedList<Item> {
  list: ShallowRef<Item[]>
  /** The page that is asked for next. */
  page: Ref<number>
  /** The last answer left more to ask for. */
  hasMore: Ref<boolean>
  isLoading: Ref<boolean>
  /** What stands in the place of the rows, or "content". */
  face: ComputedRef<Face>
  /** State of the line under the last row. */
  end: ComputedRef<'loading' | 'failed' | 'more' | 'end'>
  /** A number starts there again (1: from the top); without one the next page comes, or the one that failed. */
  load: (page?: number) => Promise<void>
}

/** Loads a list page by page. Page 1 replaces the rows, later pages are put behind them; what a newer load has overtaken is dropped. */
export function usePagedList<Item>(getList: () => GetList<Item>, pageSize: () => number): PagedList<Item> {
  const list: ShallowRef<Item[]> = shallowRef([])
  const page = ref(1)
  const hasMore = ref(true)
  const hasFailed = ref(false)

  let loads = 0
  const answer = useAnswer(async () => {
    const [own, asked, size] = [++loads, page.value, pageSize()]
    try {
      return { asked, size, record: await getList()({ page: asked, pageSize: size }) }
    } catch (failure) {
      if (own === loads) {
        hasFailed.value = true
        // Rows that stay would hide that they are the old ones.
        if (asked === 1 && list.value.length) void showFailure(failure)
      }
      throw failure
    }
  }, { immediate: false, isEmpty: () => !list.value.length })

  watch(answer.data, (arrived) => {
    if (!arrived) return
    const { asked, size, record } = arrived
    const items = record?.items ?? []
    list.value = asked === 1 ? items : [...list.value, ...items]
    if (record?.cacheData) return
    hasMore.value = asked < Math.ceil((record?.recordCount ?? 0) / size)
    if (hasMore.value) page.value = asked + 1
  }, { flush: 'sync' })

  async function load(from?: number): Promise<void> {
    if (from) {
      page.value = from
      hasMore.value = true
    } else if (answer.isLoading.value || !hasMore.value) return
    hasFailed.value = false
    await answer.load()
  }

  const end = computed(() => (answer.isLoading.value ? 'loading' : hasFailed.value ? 'failed' : hasMore.value ? 'more' : 'end'))
  const face = computed(() => (list.value.length ? 'content' : answer.face.value))
  return { list, page, hasMore, isLoading: answer.isLoading, face, end, load }
}
