import { reactive } from 'vue'
import type { ListPage } from '@/common/format/paging'
import { quietly } from '@/common/quietly'
import { getCourseListProgress, type LearningRow } from './catalogue.api'

/** The rows stand at once; the member's state of each follows when it is known. */
export function withProgress(page: ListPage<LearningRow>): ListPage<LearningRow> {
  const items = (page.items ?? []).map((item) => reactive(item))
  if (!items.length) return page
  quietly(
    'progress',
    getCourseListProgress(items.map(({ id }) => id).join()).then((states) => {
      const byId = new Map(states.map(({ courseId, finishStatus }) => [courseId, finishStatus]))
      for (const item of items) item.finishStatus = byId.get(item.id) ?? item.finishStatus
    }),
  )
  return { ...page, items }
}
