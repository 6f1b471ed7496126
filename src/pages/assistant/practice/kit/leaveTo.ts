import { leavePage } from '@/common/navigation/navigation'

/** The page has ended, and that one follows: it comes back where it lies right behind, else it takes this one's place. */
export async function leaveTo(path: string): Promise<void> {
  const { back } = (history.state ?? {}) as { back?: unknown }
  const isBehind = typeof back === 'string' && back.split('?')[0] === path
  await leavePage(isBehind ? undefined : path)
}
export const leaveToTask = (id: string): Promise<void> => leaveTo(`/aigc/task/detail/${encodeURIComponent(id)}`)
export const leaveToAnalysis = (id: string): Promise<void> => leaveTo(`/aigc/analyze/${encodeURIComponent(id)}`)
