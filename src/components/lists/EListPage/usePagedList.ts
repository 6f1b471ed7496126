import { computed, reactive, shallowRef, toRaw, watch, type ComputedRef, type Ref } from 'vue'
import { useAnswer, type Face } from '@/common/answer/useAnswer'
import { quietly } from '@/common/quietly'
import type { RowSpan } from '@/components/lists/VirtualRows/useVisibleRows'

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
  /**
   * The same question again, and the list keeps its place. `near`: the rows at the screen; of a long list only their pages
   * are asked for, and the first one, with which owners ask for their counts.
   */
  reload: (near?: RowSpan) => Promise<void>
  /** The member has come to these rows: what the last reload left out there is made up for. */
  renew: (near: RowSpan) => void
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

/** A page among others: those behind it stay, but for what the server no longer has. */
function replace<Item>(rows: Rows<Item>, arrived: Arrived<Item>): Rows<Item> {
  const { items, starts } = rows
  const { page, pageSize, record } = arrived
  if (page >= starts.length) return put(rows, arrived)
  // Its own store holds what stands there already.
  if (record?.cacheData) return rows
  const all = Math.max(page, Math.ceil((record?.recordCount ?? 0) / pageSize))
  const count = Math.min(starts.length, all)
  const [start, end] = [starts[page - 1]!, starts[page]!]
  const own = (record?.items ?? []).map(live)
  return {
    items: [...items.slice(0, start), ...own, ...items.slice(end, count > page ? starts[count] : end)],
    starts: starts.slice(0, count).map((place, n) => (n < page ? place : place + own.length - (end - start))),
    page: Math.min(count + 1, all),
    hasMore: count < all,
  }
}

const pagesAt = ({ starts, items }: Rows<unknown>, { from, to }: RowSpan): number[] =>
  starts.flatMap((start, n) => (start < to && (starts[n + 1] ?? items.length) > from ? n + 1 : []))

/** Loads a list page by page. `about`: what the list is asked about, such as tab and search text; a change asks anew. */
export function usePagedList<Item>(
  getList: () => GetList<Item>,
  size: () => number,
  about: () => unknown = () => '',
): PagedList<Item> {
  let pages = [1]
  /** These pages take their places among the others. */
  let isPart = false
  /** Pages that the last reload left as they were. */
  let left = new Set<number>()
  let isAsked = false
  async function fetchPage(page: number): Promise<Arrived<Item>> {
    const pageSize = size()
    return { page, pageSize, record: await getList()({ page, pageSize }) }
  }
  const whole = useAnswer<Rows<Item>>(
    async () => {
      const own = isPart
      const arrived = await Promise.all(pages.map(fetchPage))
      return own && rows.value
        ? arrived.reduce<Rows<Item>>(replace, rows.value)
        : arrived.reduce<Rows<Item>>(put, { items: [], starts: [], page: 1, hasMore: true })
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

  function load(wanted = [1], others: number[] = []): Promise<void> {
    isAsked = true
    pages = wanted
    isPart = others.length > 0
    left = new Set(others)
    next.data.value = undefined
    return whole.load()
  }
  function reload(near?: RowSpan): Promise<void> {
    const standing = rows.value
    const all = standing?.starts.length ? standing.starts.map((_, n) => n + 1) : [1]
    const wanted = standing && near ? [1, ...pagesAt(standing, near)] : all
    return load(
      all.filter((page) => wanted.includes(page)),
      all.filter((page) => !wanted.includes(page)),
    )
  }
  function renew(near: RowSpan): void {
    const own = left
    if (!own.size || !rows.value) return
    for (const page of pagesAt(rows.value, near).filter((one) => own.delete(one)))
      quietly(
        'rows',
        fetchPage(page).then(
          (arrived) => {
            if (own === left && rows.value) rows.value = replace(rows.value, arrived)
          },
          (failure: unknown) => {
            own.add(page)
            throw failure
          },
        ),
      )
  }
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
    page: computed(() => rows.value?.page ?? 1),
    hasMore: computed(() => rows.value?.hasMore ?? true),
    isLoading: computed(() => whole.isLoading.value || next.isLoading.value),
    isOld: computed(() => !rows.value && old.value.length > 0),
    face: computed(() => (list.value.length ? 'content' : whole.face.value)),
    end,
    ask,
    refresh: () => load(),
    reload,
    renew,
    loadMore,
    remove,
  }
}
