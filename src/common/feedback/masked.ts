import { useSysStore } from '@/common/stores/sys/sys.store'

const waiting = new Set<object>()

/** Keeps the loading mask up while the work goes on; with several at once it falls after the last. */
export async function masked<T>(work: () => Promise<T>): Promise<T> {
  const own = {}
  waiting.add(own)
  useSysStore().MASK()
  try {
    return await work()
  } finally {
    if (waiting.delete(own) && !waiting.size) useSysStore().UNMASK()
  }
}

/** The member goes back from a page that waits: the next one isn't held up by it. */
export function dropMasks(): void {
  waiting.clear()
  useSysStore().UNMASK()
}
