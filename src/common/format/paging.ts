/** One page of a list, as the services answer it. */
export interface ListPage<T> {
  items: T[]
  recordCount: number
}

/** For services that tell no total: a full page has another one behind it. */
export const countSoFar = (page: number, size: number, rows: number): number => (page + (rows < size ? 0 : 1)) * size

/** A page of a service that may send none, or tell no total. */
export function pageOf<T>(
  { page, pageSize }: { page: number; pageSize: number },
  answer: { items?: T[] | null; recordCount?: number } | null,
): ListPage<T> {
  const items = answer?.items ?? []
  return { items, recordCount: answer?.recordCount ?? countSoFar(page, pageSize, items.length) }
}

export interface LoadState {
  statusLoad: 'notDatas' | 'loading'
  /** Everything is loaded. */
  loadMoreNot: boolean
}

interface Chapter {
  courseChapterSections?: { id: string; finishStatus?: number }[]
}

/** False when the member has already begun or finished that section of the first chapter. */
export const isFirstTime = (chapters: Chapter[] | null | undefined, sectionId: string): boolean =>
  !chapters?.[0]?.courseChapterSections?.some(
    ({ id, finishStatus }) => id === sectionId && [1, 2, 4].includes(finishStatus ?? 0),
  )

// No page needs these yet.

/** Given the total, tells for the number of records at hand how the list goes on. */
export const checkoutLength =
  (recordCount: number) =>
  (length: number): LoadState => ({
    statusLoad: recordCount === 0 ? 'notDatas' : 'loading',
    loadMoreNot: recordCount <= length,
  })

/** A query value of any address, also behind a hash; null when the address has none of that name. */
export function getUrlParam(name: string, url: string): string | null {
  const pair = url
    .split('?')[1]
    ?.split('#')[0]
    ?.split('&')
    .find((part) => part.startsWith(`${name}=`))
  if (pair === undefined) return null
  const value = pair.slice(name.length + 1)
  try {
    return decodeURIComponent(value) // A "+" stays one: tokens hold them.
  } catch {
    return value // Written as it stands, with a bare "%".
  }
}
