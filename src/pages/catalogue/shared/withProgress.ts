import type { ListPage } from '@/common/format/paging'
import { getCourseListProgress, type LearningRow } from './catalogue.api'

/** Brings the member's state of each row up to date; a list stands also when that can't be asked. */
export async function withProgress(page: ListPage<LearningRow>): Promise<ListPage<LearningRow>> {
  const { items = [], ...rest } = page
  if (!items.length) return page
  const states = await getCourseListProgress(items.map(({ id }) => id).join()).catch((failure: unknown) => {
    console.warn('progress', failure)
    return []
  })
  const byId = new Map(states.map(({ courseId, finishStatus }) => [courseId, finishStatus]))
  return { ...rest, items: items.map((item) => ({ ...item, finishStatus: byId.get(item.id) ?? item.finishStatus })) }
}
