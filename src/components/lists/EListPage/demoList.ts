/*
 * Feeds the lists' demo pages with made-up rows. The kind chosen in `kind` decides how `getList`
 * answers; how often the same kind was asked in a row decides which "failing" requests fail.
 */
import { ref, type Ref } from 'vue'
import type { PageQuery, PageRecord } from './usePagedList'

export interface DemoRow {
  id: number
  own: string
  isLiked: boolean
}
export const demoKinds = ['full', 'preview', 'slow', 'empty', 'failing'] as const
export type DemoKind = (typeof demoKinds)[number]

/** A thousand rows, none, a slow server, or one that fails at first and again with every second page. */
export function useDemoList(): { kind: Ref<DemoKind>; getList: (query: PageQuery) => Promise<PageRecord<DemoRow>> } {
  const kind = ref<DemoKind>('full')
  let [last, calls] = ['', 0]
  return {
    kind,
    async getList({ page, pageSize }) {
      const [own, total] = [kind.value, kind.value === 'empty' ? 0 : 1000]
      // "failing" counts 0, 1, 2, 3: the first request fails, its retry brings page 1, page 2
      // fails, its retry brings page 2. Another kind in between starts again at 0.
      calls = own === last ? calls + 1 : 0
      last = own
      const fails = own === 'failing' && calls % 2 === 0
      // Kind and count are settled before this wait, so a late answer still belongs to the kind it
      // was asked for.
      await new Promise((resolve) => setTimeout(resolve, own === 'slow' ? 4000 : 300))
      if (fails) throw { status: 500, body: {}, data: {} }
      return {
        items: Array.from({ length: Math.min(pageSize, total - (page - 1) * pageSize) }, (_, n) => ({
          id: (page - 1) * pageSize + n + 1,
          own,
          isLiked: false,
        })),
        recordCount: total,
      }
    },
  }
}
