import type { GetList, PageQuery, PageRecord } from '@/components/lists/EListPage/usePagedList'

/** What can be picked. A host's own row may hold more: it comes back as it was given. */
export interface Entry {
  id: string
}

export interface Person extends Entry {
  fullName: string
  headPortraitPath?: string
  organizationName?: string
}

/** One page of what the text finds; without `recordCount`, a page that isn't full is the last. */
export type FindEntries<Item> = (
  query: PageQuery & { text: string },
) => Promise<PageRecord<Item> | Item[] | null | undefined | void>

/** Servers that only give lists say by a short page that nothing follows. */
export const toGetList =
  <Item>(find: FindEntries<Item>, text: string): GetList<Item> =>
  async ({ page, pageSize }) => {
    const found = (await find({ text, page, pageSize })) ?? []
    const record = Array.isArray(found) ? { items: found } : found
    if (record.recordCount !== undefined) return record
    const { items } = record
    return { ...record, recordCount: items && items.length >= pageSize ? page * pageSize + 1 : 0 }
  }
