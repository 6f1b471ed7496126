import { shallowReactive } from 'vue'
import type { LowCodePage } from './page'

/** The pages that stand, the top one last. */
export const openPages = shallowReactive<LowCodePage[]>([])

/** The live page of an id: of two of the same, the one on top. */
export const pageOf = (pageId: string | undefined): LowCodePage | undefined =>
  [...openPages].reverse().find((page) => page.pageId === pageId)

/** Lists of actions outlive the page that has started them: what they still do must not touch the page that stands now. */
export const isOpen = (page: LowCodePage): boolean => openPages.includes(page)

export function enterPage(page: LowCodePage): () => void {
  openPages.push(page)
  return () => {
    const at = openPages.indexOf(page)
    if (at >= 0) openPages.splice(at, 1)
  }
}
