/*
 * Describes the four lists of the detail page, each with a title and a way to ask for one page of
 * rows. `detailedTables` is looked up by number; its `ask` fetches the records, and `withRows`
 * turns them into the same plain rows for all lists, with an empty list and a count of 0 where no
 * page came back.
 */
import { findGrowthRanking, findMembersMedal, findPersonGrowth, findPersonMedal } from '@/common/api/medal.api'
import { countSoFar } from '@/common/format/paging'
import { shortTime } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'

/**
 * These numbers are the keys of `detailedTables`; any other number finds undefined there, which
 * the caller has to handle.
 */
export const HOLDERS = 1
export const MEDALS = 2
export const GROWTH = 3
export const RANKING = 4

type Paging = { page: number; pageSize: number }
export interface DetailedRow {
  name: string
  about: string
  value?: string
}
/**
 * Only the list of holders reads this; the other three leave it aside.
 */
export interface AskedMedal {
  medalId: string
  medalLevel: number
  medalName: string
}
/**
 * `recordCount` is the total over all pages, not the length of `items`.
 */
interface Table {
  title: (medal: AskedMedal) => string
  ask: (paging: Paging, medal: AskedMedal) => Promise<{ items: DetailedRow[]; recordCount: number }>
}

const withRows = <Row>(
  page: { items?: Row[]; recordCount: number } | null,
  show: (row: Row) => DetailedRow,
): { items: DetailedRow[]; recordCount: number } => ({
  items: (page?.items ?? []).map(show),
  recordCount: page?.recordCount ?? 0,
})
const withLevel = ({ medalName, level }: { medalName?: string; level?: number }) =>
  `${medalName ?? ''} Lv.${level ?? 1}`

/** The ranking ends there, as the wall says "100+" for whoever stands further down. */
export const LAST_RANK = 100

export const detailedTables: Record<number, Table | undefined> = {
  [HOLDERS]: {
    title: ({ medalName, medalLevel }) => `${medalName} Lv.${medalLevel} ${t('mrl.1065952')}`,
    // The only list that asks for one medal at one level, so both are sent along with the paging.
    ask: async (paging, { medalId, medalLevel }) =>
      withRows(await findMembersMedal({ ...paging, medalId, medalLevel }), (row) => ({
        name: row.memberFullName,
        about: `${row.memberName ?? ''} · ${shortTime(row.obtainTime)}`,
      })),
  },
  [MEDALS]: {
    title: () => t('mrl.309550240900452352'),
    // A record without a level is shown as level 1, and one without growth as +0.
    ask: async (paging) =>
      withRows(await findPersonMedal(paging), (row) => ({
        name: withLevel(row),
        about: shortTime(row.obtainTime),
        value: `+${row.levelGrowth ?? 0}`,
      })),
  },
  [GROWTH]: {
    title: () => t('mrl.310639789646942208'),
    ask: async (paging) =>
      withRows(await findPersonGrowth(paging), (row) => ({
        name: withLevel(row),
        about: `${t('mrl.310640986168627200')}${t('mrl.colon')}${row.totalLevelGrowth ?? 0}`,
        value: `+${row.levelGrowth ?? 0}`,
      })),
  },
  [RANKING]: {
    title: () => t('mrl.310640254002532352'),
    // The answer is a bare list without a total, so the count is worked out from the page, its
    // size and the rows received.
    async ask(paging) {
      const { page, pageSize } = paging
      const items = (await findGrowthRanking(paging)) ?? []
      // The cap holds the count at 100: 120 counted so far would still give 100.
      const recordCount = Math.min(LAST_RANK, countSoFar(page, pageSize, items.length))
      return withRows({ items, recordCount }, (row) => ({
        name: row.memberFullName,
        about: `${row.memberName ?? ''} · ${t('mrl.310573133184765952')} ${row.totalCount ?? 0}`,
        value: String(row.totalGrowth ?? 0),
      }))
    },
  },
}
