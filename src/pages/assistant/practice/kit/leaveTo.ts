import { leavePage } from '@/common/navigation/navigation'

/** The page has ended, and that one follows: it comes back where it lies right behind, else it takes this one's place. */
export async function leaveTo(path: string, query?: Record<string, string>): Promise<void> {
  const { back } = (history.state ?? {}) as { back?: unknown }
  const isBehind = typeof back === 'string' && back.split('?')[0] === path
  await leavePage(isBehind ? undefined : { path, query })
}
export const leaveToTask = (id: string): Promise<void> => leaveTo(`/aigc/task/detail/${encodeURIComponent(id)}`)
/** Not every service names the task with the analysis: whoever knows it hands it over. */
export const analysisOf = (id: string, taskId?: string) => ({
  path: `/aigc/analyze/${encodeURIComponent(id)}`,
  query: taskId ? { taskId } : undefined,
})
export const leaveToAnalysis = (id: string, taskId: string): Promise<void> => {
  const { path, query } = analysisOf(id, taskId)
  return leaveTo(path, query)
}
