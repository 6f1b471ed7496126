/*
 * Loads one page of competitions or works for a tab. The tab's dataSource picks the way: "1" asks
 * for what the branch publishes, anything else goes through loadPicked, which first reads the
 * picked entries and then has the given function find their details. Both ways end in the same
 * page shape, so callers needn't know which was taken.
 */
import type { ListPage } from '@/common/format/paging'
import { getResourceInCustom, getStudentResourceInCustom } from '../../api/homeConfig.api'
import {
  findCompetitionsByIds,
  findFrontWorks,
  findWorksByIds,
  getCompetitionPool,
  type Competition,
  type Work,
} from '../../api/microclass.api'

export interface MicroclassTab {
  key: string
  name: string
  i18n?: { name?: { i18nKey?: string; zh_cn?: string } }
  /** "1" competitions, "2" their works. */
  dataType: string
  /** "1": all that the branch publishes; else those picked by hand. */
  dataSource: string
  /** The module that holds what was picked. */
  id?: string
  /** Comes from a template, and has nothing picked yet. */
  fromTemplate?: boolean
  checked?: boolean
  sort?: number
  /** What a card tells. */
  [shown: `show${string}`]: boolean | undefined
}
interface Asked {
  tab: MicroclassTab
  branchId: string
  page: number
  pageSize: number
  preview?: boolean
  filter?: number
}

const PICKED_AT_MOST = 200

/** Those picked by hand, in the order they were given; whatever nobody knows any more is left out. */
async function loadPicked<Item extends { id: string }>(
  { tab, page, pageSize, preview }: Asked,
  find: (ids: string) => Promise<Item[] | null>,
): Promise<ListPage<Item>> {
  // Nothing can have been picked yet, so the answer is an empty page without a request.
  if (tab.fromTemplate || !tab.id) return { items: [], recordCount: 0 }
  const query = { moduleHomeConfigId: tab.id, clientType: 2, page, pageSize }
  // The preview takes the requested page; otherwise up to 200 entries are asked for by size as
  // well. The 0 stands only until the answer brings its own recordCount.
  const entries = preview
    ? { recordCount: 0, ...(await getResourceInCustom(query)) }
    : await getStudentResourceInCustom({ ...query, size: PICKED_AT_MOST })
  // Maps each dataId to its place. A repeated id is asked for once and keeps the last place.
  const places = new Map((entries.items ?? []).map(({ dataId, sort }) => [dataId, sort]))
  // Without entries the finder isn't called, as it would get an empty list of ids.
  const found = places.size ? ((await find([...places.keys()].join(','))) ?? []) : []
  // The finder's order doesn't matter, since places decide. The recordCount is that of the
  // entries, so it can exceed the items: three picked with one gone gives 3 and two items.
  return {
    items: found.sort((a, b) => (places.get(a.id) ?? 0) - (places.get(b.id) ?? 0)),
    recordCount: entries.recordCount ?? found.length,
  }
}

export const loadCompetitions = (asked: Asked): Promise<ListPage<Competition>> => {
  const { tab, branchId: homeConfigId, page, pageSize } = asked
  const paging = { page, pageSize, clientType: 2 } as const
  return tab.dataSource === '1'
    ? getCompetitionPool({ ...paging, homeConfigId })
    : loadPicked(asked, (ids) => findCompetitionsByIds({ ...paging, ids }))
}
/**
 * The filter applies only to published works; picked ones ignore it.
 */
export const loadWorks = (asked: Asked): Promise<ListPage<Work>> => {
  const { tab, branchId: homeConfigId, page, pageSize, filter } = asked
  return tab.dataSource === '1'
    ? findFrontWorks({ page, pageSize, clientType: 2, homeConfigId, filter })
    : loadPicked(asked, (ids) => findWorksByIds({ ids }))
}

/**
 * There is no entry for 5, so a lookup can give undefined.
 */
export const matchStatusMap: Record<number, { label: string; tone: string }> = {
  0: { label: 'mrl.113647', tone: '' },
  1: { label: 'mrl.113417', tone: 'warn' },
  2: { label: 'mrl.113491', tone: 'success' },
  3: { label: 'mrl.105074', tone: '' },
  4: { label: 'mrl.113423', tone: '' },
  6: { label: 'mrl.113639', tone: 'theme' },
}
