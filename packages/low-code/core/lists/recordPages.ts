import { computed, ref, watch, type ComputedRef, type Ref } from 'vue'
import { usePagedList, type GetList, type PagedList, type PageQuery } from '@/components/lists/EListPage/usePagedList'

/** One page of records; `total` where the service counts them. */
export interface RecordPage<Row> {
  rows: Row[]
  total?: number
}
export type LoadRecords<Row> = (query: PageQuery) => Promise<RecordPage<Row>>

/** Pages that a list loads again in place are asked for in one request: no row moves from one into another meanwhile. */
export function inOneRequest<Row>(load: (query: PageQuery) => Promise<RecordPage<Row>>): LoadRecords<Row> {
  let waiting: { query: PageQuery; resolve: (page: RecordPage<Row>) => void; reject: (failure: unknown) => void }[] = []
  async function send(): Promise<void> {
    const calls = waiting
    waiting = []
    try {
      const [{ query }] = calls as [(typeof calls)[number]]
      if (calls.length === 1) return calls[0]!.resolve(await load(query))
      // Two who ask for the same page at once get the same one.
      const last = Math.max(...calls.map((call) => call.query.page))
      const { rows, total } = await load({ page: 1, pageSize: query.pageSize * last })
      for (const { query: own, resolve } of calls)
        resolve({ rows: rows.slice((own.page - 1) * own.pageSize, own.page * own.pageSize), total })
    } catch (failure) {
      for (const { reject } of calls) reject(failure)
    }
  }
  return (query) =>
    new Promise((resolve, reject) => {
      waiting.push({ query, resolve, reject })
      if (waiting.length === 1) queueMicrotask(() => void send())
    })
}

export interface RecordPages<Row> extends PagedList<Row> {
  /** The page on the screen, where the member turns pages. */
  current: Readonly<Ref<number>>
  turnTo: (page: number) => void
  /** Begins anew with the first page. */
  restart: () => unknown
  /** How many records there are, as far as that is known. */
  total: Ref<number | undefined>
  pageCount: ComputedRef<number>
}

interface Options<Row> {
  load: () => LoadRecords<Row>
  pageSize: () => number
  /** "turn": one page at a time; "more": the next page under the last; "all": a single request brings everything. */
  mode: () => 'turn' | 'more' | 'all'
  /** What the list is asked about. */
  about: () => unknown
}

/** The records of a list on a low-code page, page by page. */
export function useRecordPages<Row>({ load, pageSize, mode, about }: Options<Row>): RecordPages<Row> {
  const current = ref(1)
  const total = ref<number>()
  /** Without a count: two pages more for as long as the last one was full. */
  const guessed = ref(0)
  const question = computed(() => JSON.stringify(about()))

  async function turn({ pageSize: size }: PageQuery): Promise<RecordPage<Row>> {
    const asked = question.value
    const page = current.value
    const { rows, total: counted } = await load()({ page, pageSize: size })
    if (asked === question.value && current.value === page) {
      // The list has become shorter.
      if (!rows.length && page > 1) current.value = page - 1
      else guessed.value = rows.length < size ? (page - 1) * size + rows.length : (page + 2) * size
    }
    return { rows, total: counted }
  }
  const batched = inOneRequest<Row>((query) => load()(query))
  const getList: GetList<Row> = async (query) => {
    const asked = question.value
    const isTurned = mode() === 'turn'
    const { rows, total: counted } = await (isTurned ? turn(query) : batched(query))
    if (asked === question.value && counted !== undefined) total.value = counted
    const asFar = query.page * query.pageSize
    /** A full page may have others behind it; a short one, where some of its records were left out, if the count says so. */
    const goesOn = rows.length === query.pageSize || (rows.length > 0 && asFar < (total.value ?? 0))
    // A service that answers with more than it was asked for has no pages: that is everything.
    const isLast = mode() !== 'more' || rows.length > query.pageSize || !goesOn
    return { items: rows, recordCount: isLast ? 0 : asFar + 1 }
  }
  watch(
    question,
    () => {
      current.value = 1
      total.value = undefined
      guessed.value = 0
    },
    { flush: 'sync' },
  )
  const pages = usePagedList<Row>(
    () => getList,
    pageSize,
    () => [question.value, current.value],
  )
  /** Actions of the page may have changed what is asked for: an answer to what was asked before would stay. */
  const anew = (again: () => Promise<void>) => (pages.list.value.length && !pages.isOld.value ? again() : pages.ask())
  return {
    ...pages,
    reload: () => anew(pages.reload),
    current,
    turnTo: (page) => void (current.value = page),
    restart: () => (current.value === 1 ? anew(pages.refresh) : (current.value = 1)),
    total,
    pageCount: computed(() => Math.max(1, Math.ceil((total.value ?? guessed.value) / pageSize()))),
  }
}
