import { computed, reactive, shallowRef, toRaw, watch, type ComputedRef, type Ref } from 'vue'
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
  /** Rows may come again with the next page: each stands once. */
  isMoving?: boolean
}
export type GetList<Item> = (query: PageQuery) => Promise<PageRecord<Item> | null | undefined | void>

export interface PagedList<Item> {
  /** Rows follow what is changed in these items, such as a like. */
  list: ComputedRef<Item[]>
  /** The last answer to the question that stands, for what it tells beside the rows. */
  answer: ComputedRef<PageRecord<Item> | undefined>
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
  /** The same question again for all pages that stand: the list keeps its place. */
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
  answer?: PageRecord<Item>
}
interface Arrived<Item> extends PageQuery {
  record: PageRecord<Item> | null | undefined | void
}

const idOf = (item: unknown) => (item as { id?: string } | null)?.id
const live = <Item>(item: Item): Item => (typeof item === 'object' && item !== null ? (reactive(item) as Item) : item)

/** A page that was asked for twice takes its own place again. */
function put<Item>({ items, starts }: Rows<Item>, { page, pageSize, record }: Arrived<Item>): Rows<Item> {
  const start = starts[page - 1] ?? items.length
  const before = items.slice(0, start)
  const known = new Set(record?.isMoving ? before.map(idOf) : [])
  const isFromStore = Boolean(record?.cacheData)
  const hasMore = isFromStore || page < Math.ceil((record?.recordCount ?? 0) / pageSize)
  return {
    items: [...before, ...(record?.items ?? []).filter((item) => !known.has(idOf(item))).map(live)],
    starts: [...starts.slice(0, page - 1), start],
    page: hasMore && !isFromStore ? page + 1 : page,
    hasMore,
    answer: record || undefined,
  }
}

/** Loads a list page by page. `about`: what the list is asked about, such as tab and search text; a change asks anew. */
export function usePagedList<Item>(
  getList: () => GetList<Item>,
  size: () => number,
  about: () => unknown = () => '',
): PagedList<Item> {
  let pages = [1]
  let isAsked = false
  async function fetchPage(page: number): Promise<Arrived<Item>> {
    const pageSize = size()
    return { page, pageSize, record: await getList()({ page, pageSize }) }
  }
  const whole = useAnswer<Rows<Item>>(
    async () => {
      const arrived = await Promise.all(pages.map(fetchPage))
      return arrived.reduce<Rows<Item>>(put, { items: [], starts: [], page: 1, hasMore: true })
    },
    { immediate: false, isEmpty: ({ items }) => !items.length, again: () => reload() },
  )
  const rows: Ref<Rows<Item> | undefined> = whole.data

  const next = useAnswer(() => fetchPage(rows.value?.page ?? 1), {
    immediate: false,
    isEmpty: () => false,
    again: false,
  })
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

  function load(wanted = [1]): Promise<void> {
    isAsked = true
    pages = wanted
    next.data.value = undefined
    return whole.load()
  }
  const reload = () => load(rows.value?.starts.length ? rows.value.starts.map((_, n) => n + 1) : [1])
  function ask(): Promise<void> {
    const standing = list.value
    rows.value = undefined
    old.value = standing
    return load()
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
    if (!standing) return
    const items = standing.items.filter((other) => toRaw(other) !== toRaw(item))
    const isHere = items.length < standing.items.length
    // Loaded again meanwhile it is another row, and what is on its way may still hold it.
    if (!isHere || whole.isLoading.value) void reload()
    if (!isHere) return
    // The server's pages have moved up by one row: the last one is asked for again, or a row would be missed.
    next.data.value = undefined
    rows.value = { ...standing, items, page: standing.hasMore ? standing.starts.length : standing.page }
    if (!items.length && standing.hasMore) void load()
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
    answer: computed(() => rows.value?.answer),
    page: computed(() => rows.value?.page ?? 1),
    hasMore: computed(() => rows.value?.hasMore ?? true),
    isLoading: computed(() => whole.isLoading.value || next.isLoading.value),
    isOld: computed(() => !rows.value && old.value.length > 0),
    face: computed(() => (list.value.length ? 'content' : whole.face.value)),
    end,
    ask,
    refresh: () => load(),
    reload,
    loadMore,
    remove,
  }
}
