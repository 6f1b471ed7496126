import { useSysStore } from '@/common/stores/sys/sys.store'

let waiting = 0

/** Keeps the loading mask up while the work goes on; with several at once it falls after the last. */
export async function masked<T>(work: () => Promise<T>): Promise<T> {
  waiting++
  useSysStore().MASK()
  try {
    return await work()
  } finally {
    if (!--waiting) useSysStore().UNMASK()
  }
}
