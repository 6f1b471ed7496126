import { getBranchResourceInCustom, getResourceInCustom } from '../../api/homeConfig.api'
import type { BusinessDetail } from '../../api/details.api'
import type { CustomContentItem, CustomTag } from './customContent.types'
import { customSourceTable } from './customSources'

const counts = ({ visits, viewNumber, joinPersonTime }: BusinessDetail) => ({
  visits: Number(visits ?? joinPersonTime ?? 0),
  viewNumber: Number(viewNumber ?? 0),
})

/** What was typed for the item wins over what its service says. */
function merge(item: CustomContentItem, detail?: BusinessDetail): CustomContentItem {
  if (!detail) return item
  const { name, subject, className, coverPath, ...more } = detail as BusinessDetail & {
    subject?: string
    className?: string
  }
  return {
    ...more,
    ...counts(detail),
    ...item,
    dataName: item.dataName || name || subject || className,
    dataImagePath: item.dataImagePath || coverPath,
  } as CustomContentItem
}

/**
 * The items of a module. Each kind is asked for at once; when its service fails or no longer knows an item, there is what
 * was typed for it, and one of which nobody knows the name is left out. What stood there before a failure stays.
 */
export async function loadCustomContent({
  moduleHomeConfigId,
  size,
  preview,
  before = () => [],
}: {
  moduleHomeConfigId: string
  size: number
  preview?: boolean
  before?: () => readonly CustomContentItem[]
}): Promise<CustomContentItem[]> {
  const found = preview
    ? (await getResourceInCustom({ moduleHomeConfigId, pageSize: size, page: 1 })).items
    : await getBranchResourceInCustom({ moduleHomeConfigId, size })
  const items = (found ?? []) as CustomContentItem[]
  const ids = new Map<number, string[]>()
  for (const { dataType, dataId } of items)
    if (customSourceTable[dataType]) ids.set(dataType, [...(ids.get(dataType) ?? []), dataId])
  const answers = await Promise.allSettled(
    [...ids].map(async ([type, own]) => [type, await customSourceTable[type]!.fetch(own.join(','))] as const),
  )
  const details = new Map<string, BusinessDetail>()
  let failure: unknown
  for (const answer of answers) {
    if (answer.status === 'rejected') console.warn('chosen content', (failure = answer.reason))
    else for (const detail of answer.value[1] ?? []) details.set(`${answer.value[0]} ${detail.id}`, detail)
  }
  const isNamed = ({ dataName }: CustomContentItem) => Boolean(dataName)
  const detailOf = ({ dataType, dataId }: CustomContentItem) => details.get(`${dataType} ${dataId}`)
  const known = items.map((item) => merge(item, detailOf(item)))
  if (failure && !known.some(isNamed)) throw failure
  const old = failure ? before() : []
  return known.map((item) => (!detailOf(item) && old.find(({ id }) => id === item.id)) || item).filter(isNamed)
}

/** In the order that the administrator gave; an item that no longer comes back leaves no gap. */
export const inOrder = (ids: readonly string[], items: readonly CustomContentItem[]): CustomContentItem[] =>
  ids.flatMap((id) => items.find(({ dataId }) => dataId === id) ?? [])

export const fillTags = (
  tags: readonly Omit<CustomTag, 'contents'>[],
  items: readonly CustomContentItem[],
): CustomTag[] => tags.map((tag) => ({ ...tag, contents: inOrder(tag.ids ?? [], items) }))

/** How many items each look shows. */
export const shownIn = (layoutStyle: number): number => ({ 2: 3, 3: 3, 4: 3, 6: 5 })[layoutStyle] ?? 4
