import { until } from '@vueuse/core'
import { shallowReactive } from 'vue'
import { bus } from '@/common/bus'
import { dialectFor, type Dialect } from './dialect'
import type {} from './events/busEvents'
import { endUploads } from './files/uploadsOf'
import type { LowCodePage } from './page'

/** The pages that live, the top one last. A kept one may stand behind another page of the app. */
export const openPages = shallowReactive<LowCodePage[]>([])

/** Those that the member sees, or that are covered by one of them. */
export const pagesInFront = (): LowCodePage[] => openPages.filter(({ isAway }) => !isAway)

/** The live page of an id: of two of the same, the one on top. */
export const pageOf = (pageId: string | undefined): LowCodePage | undefined =>
  [...openPages.filter(({ isAway }) => isAway), ...pagesInFront()].reverse().find((page) => page.pageId === pageId)
/** Of the page that asks. */
export const dialectOf = (pageId: string | undefined): Dialect => pageOf(pageId)?.dialect ?? dialectFor({})

/** Lists of actions outlive the page that has started them: what they still do must not touch the page that stands now. */
export const isOpen = (page: LowCodePage): boolean => openPages.includes(page) && !page.isAway

/** Whatever the page still asks goes with it: a question may have waited behind another one, whose answer was to leave. */
export const whenLeft = (page: LowCodePage): Promise<unknown> => until(() => isOpen(page)).toBe(false)

const writers = new WeakSet<LowCodePage>()
/** Whether the page, or one over it, has stored something, or may have: an answer got lost. */
export const hasStored = (page: LowCodePage): boolean =>
  writers.has(page) || [...page.records.values()].some(({ requestId }) => requestId)

/** The member may have gone back from the page meanwhile: what stands there lists what is stored only now. */
export function tellStored(page: LowCodePage): void {
  for (const one of openPages) writers.add(one)
  if (!isOpen(page)) bus.emit('overBehind')
}

export function enterPage(page: LowCodePage): () => void {
  openPages.push(page)
  return () => {
    const at = openPages.indexOf(page)
    if (at >= 0) openPages.splice(at, 1)
    endUploads(page)
  }
}
