import type { ListPage } from '@/common/format/paging'
import { getMyTasks, getSectionTasks } from '../shared/class.api'
import type { TodoItem } from '../shared/class.types'
import { type Openable, ofSection } from '../shared/openActivity'

/** Only what is to be done within an activity has a `name`. */
export const isSection = ({ name }: TodoItem): boolean => Boolean(name)
export function toOpenable(item: TodoItem): Openable {
  const own = { ...item, businessId: item.businessId ?? item.id }
  return isSection(item) ? ofSection(own) : own
}

const SHOWN = 3
/** What the home shows of the open tasks: activities, and where these are few, what is to be done within others. */
export async function firstTasks(id: string): Promise<TodoItem[]> {
  const query = { id, pageSize: SHOWN, isExpired: 1, activityStatus: 2, page: 1 } as const
  const items = (await getMyTasks(query)).items ?? []
  return items.length < SHOWN ? [...items, ...((await getSectionTasks(query)).items ?? [])].slice(0, SHOWN) : items
}

/** More than a class has within its activities: they stand above the first page of the others. */
const ALL = 100
export async function allTasks(query: Parameters<typeof getMyTasks>[0]): Promise<ListPage<TodoItem>> {
  const { businessType, ...rest } = query
  const [answer, within] = await Promise.all([
    getMyTasks(query),
    query.page === 1 ? getSectionTasks({ ...rest, pageSize: ALL }) : undefined,
  ])
  const isAsked = (item: TodoItem) => !businessType || String(toOpenable(item).businessType) === businessType
  return { ...answer, items: [...(within?.items ?? []).filter(isAsked), ...(answer.items ?? [])] }
}
