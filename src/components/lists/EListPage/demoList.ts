import { ref, type Ref } from 'vue'
import type { PageQuery, PageRecord } from './usePagedList'

export interface DemoRow { id: number; own: string }
export const demoKinds = ['full', 'preview', 'empty', 'failing'] as const
export type DemoKind = (typeof demoKinds)[number]

/** A thousand rows, none, or a server that fails at first and again with every second page. */
export function useDemoList(reload: () => unknown): { kind: Ref<DemoKind>; getList: (query: PageQuery) => Promise<PageRecord<DemoRow>>; show: (next: DemoKind) => void } {
  const kind = ref<DemoKind>('full')
  let calls = 0
  return {
    kind,
    async getList({ page, pageSize }) {
      const [own, total] = [kind.value, kind.value === 'empty' ? 0 : 1000]
      await new Promise((resolve) => setTimeout(resolve, 300))
      if (own === 'failing' && calls++ % 2 === 0) throw { status: 500, body: {}, data: {} }
      return { items: Array.from({ length: Math.min(pageSize, total - (page - 1) * pageSize) }, (_, n) => ({ id: (page - 1) * pageSize + n + 1, own })), recordCount: total }
    },
    show(next) {
      kind.value = next
      calls = 0
      reload()
    },
  }
}
