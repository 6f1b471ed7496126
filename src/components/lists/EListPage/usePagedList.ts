import { computed, reactive, shallowRef, toRaw, watch, type ComputedRef } from 'vue'
import { useAnswer, type Face } from '@/common/answer/useAnswer'

export interface PageQuery {
  page: number
  pageSize: number
}
export interface PageRecord<Item> {
  items?: Item[] | null
  /** Of the whole list; missing: there is no further page. */
  recordCount?: number
  /** The owner answered out of its own store: the same page is asked for again. */
  cacheData?: unknown
}
export type GetList<Item> = (query: PageQuery) => Promise<PageRecord<Item> | null | undefined | void>

export interface PagedList<Item> {
  /** Rows follow what is changed in these items, such as a like. */
  list: ComputedRef<Item[]>
  /** The page that is asked for next. */
  page: ComputedRef<number>
  /** The last answer left more to ask for. */
  hasMore: ComputedRef<boolean>
  isLoading: ComputedRef<boolean>
  /** The rows are the answer to the last question: they are shown dimmed, and nothing in them can be tapped. */
  isOld: ComputedRef<boolean>
  /** What stands in the place of the rows, or "content". */
  face: ComputedRef<Face>
  /** State of the line under the last row. */
  end: ComputedRef<'loading' | 'slow' | 'failed' | 'more' | 'end'>
  /** A new question: the first page, and nothing of the old rows if it fails. */
  ask: () => Promise<void>
  /** The same question from the first page, after a pull. */
  refresh: () => Promise<void>
  /** The same question, as many pages as stand: the list keeps its place. */
  reload: () => Promise<void>
  /** The next page, or the one that failed. `isAgain`: also beside one that is on its way. */
  loadMore: (isAgain?: boolean) => Promise<void>
  /** Takes one row out, without a request. */
  remove: (item: Item) => void
}

interface Rows<Item> {
  items: Item[]
  /** How many rows stand before each page. */
  starts: number[]
  page: number
  hasMore: boolean
}
interface Arrived<Item> extends PageQuery {
  record: PageRecord<Item> | null | undefined | void
}

const live = <Item>(item: Item): Item => (typeof item === 'object' && item !== null ? (reactive(item) as Item) : item)

/** A page that was asked for twice takes its own place again. */
function put<Item>({ items, starts }: Rows<Item>, { page, pageSize, record }: Arrived<Item>): Rows<Item> {
  const start = starts[page - 1] ?? items.length
  const isFromStore = Boolean(record?.cacheData)
  const hasMore = isFromStore || page < Math.ceil((record?.recordCount ?? 0) / pageSize)
  return {
    items: [...items.slice(0, start), ...(record?.items ?? []).map(live)],
    starts: [...starts.slice(0, page - 1), start],
    page: hasMore && !isFromStore ? page + 1 : page,
    hasMore,
  }
}

/** Loads a list page by page. `about`: what the list is asked about, such as tab and search text; a change asks anew. */
export function usePagedList<Item>(
  getList: () => GetList<Item>,
  size: () => number,
  about: () => unknown = () => '',
): PagedList<Item> {
  let pages = 1
  let isAsked = false
  async function fetchPage(page: number): Promise<Arrived<Item>> {
    const pageSize = size()
    return { page, pageSize, record: await getList()({ page, pageSize }) }
  }
  const whole = useAnswer<Rows<Item>>(
    async () => {
      const arrived = await Promise.all(Array.from({ length: pages }, (_, n) => fetchPage(n + 1)))
      return arrived.reduce<Rows<Item>>(put, { items: [], starts: [], page: 1, hasMore: true })
    },
    { immediate: false, isEmpty: ({ items }) => !items.length },
  )
  const rows = whole.data

  const next = useAnswer(() => fetchPage(rows.value?.page ?? 1), { immediate: false, isEmpty: () => false })
  watch(
    next.data,
    (arrived) => {
      if (arrived && rows.value) rows.value = put(rows.value, arrived)
    },
    { flush: 'sync' },
  )

  /** Of the last question, for as long as a quick answer takes. */
  const old = shallowRef<Item[]>([])
  watch(
    whole.face,
    (face) => {
      if (face !== 'loading') old.value = []
    },
    { flush: 'sync' },
  )

  function load(count: number): Promise<void> {
    isAsked = true
    pages = count
    next.data.value = undefined
    return whole.load()
  }
  function ask(): Promise<void> {
    const standing = list.value
    rows.value = undefined
    old.value = standing
    return load(1)
  }
  watch(
    () => JSON.stringify(about()),
    () => {
      if (isAsked) void ask()
    },
  )

  async function loadMore(isAgain = false): Promise<void> {
    if (!rows.value?.hasMore || whole.isLoading.value || (next.isLoading.value && !isAgain)) return
    if (next.data.value) next.data.value = undefined
    await next.load()
  }

  function remove(item: Item): void {
    const standing = rows.value
    const items = standing?.items.filter((other) => toRaw(other) !== toRaw(item))
    if (!standing || !items || items.length === standing.items.length) return
    // The server's pages have moved up by one row: the last one is asked for again, or a row would be missed.
    next.data.value = undefined
    rows.value = { ...standing, items, page: standing.hasMore ? standing.starts.length : standing.page }
    if (!items.length && standing.hasMore) void load(1)
  }

  const list = computed(() => rows.value?.items ?? old.value)
  const end = computed(() => {
    const face = next.face.value
    if (whole.isLoading.value || (next.isLoading.value && face === 'loading')) return 'loading'
    if (face === 'stillLoading') return 'slow'
    if (face !== 'loading' && face !== 'content') return 'failed'
    return rows.value?.hasMore ? 'more' : 'end'
  })
  return {
    list,
    page: computed(() => rows.value?.page ?? 1),
    hasMore: computed(() => rows.value?.hasMore ?? true),
    isLoading: computed(() => whole.isLoading.value || next.isLoading.value),
    isOld: computed(() => !rows.value && old.value.length > 0),
    face: computed(() => (list.value.length ? 'content' : whole.face.value)),
    end,
    ask,
    refresh: () => load(1),
    reload: () => load(Math.max(1, rows.value?.starts.length ?? 1)),
    loadMore,
    remove,
  }
}
