import type { ListPage } from '@/common/format/paging'
import { t } from '@/common/i18n/i18n'
import type { BlockParams } from '@/contracts/engine'
import { getStudyListApi, getStudyProgressByIdsApi, getStudySectionByIdsApi } from '../../api/courseStudy.api'
import type { SortSetting } from '../../base/sorting'
import type { CategoryNode } from '../../base/tree'
import { toStudyItem, type StudyListItem } from '../../components/AppStudyItem/studyItem'

export interface StudyListSettings extends BlockParams {
  /** "1" covers above the text, "2" beside it. */
  layoutStyle?: string
  configPageSize?: number
  /** The list shows this category of the company; without an id there are all. */
  checkedCatalog?: Partial<CategoryNode>
  /** Kinds to show: "1" courses, "2" subjects. */
  dataRange?: { value?: string[] }
  sortRules?: SortSetting
  switchCatalog?: boolean
  switchShowDisabledTag?: boolean
  dataSelector?: { value?: string[] }
}

/** 0: both kinds. */
export const typeOf = ({ dataRange }: StudyListSettings): string | number =>
  dataRange?.value?.length === 1 ? dataRange.value[0]! : 0

/** One page with the member's state of each row, which guests don't have. Rows stand also when that or their sections can't be asked. */
export async function loadStudyPage(
  query: object,
  { currencyName, isGuest }: { currencyName: string; isGuest: boolean },
): Promise<ListPage<StudyListItem>> {
  const { items = [], recordCount } = await getStudyListApi(query)
  const rows = items.map((item) => toStudyItem(item, currencyName))
  if (!rows.length) return { items: rows, recordCount }
  const ids = rows.map(({ id }) => id).join()
  try {
    const [progress, sections] = await Promise.all([
      isGuest ? [] : getStudyProgressByIdsApi({ ids }),
      getStudySectionByIdsApi({ ids }),
    ])
    const states = new Map(progress.map(({ courseId, finishStatus }) => [courseId, finishStatus]))
    return {
      items: rows.map((row) => ({ ...row, finishStatus: states.get(row.id), section: sections?.[row.id] })),
      recordCount,
    }
  } catch (failure) {
    console.warn('progress', failure)
    return { items: rows, recordCount }
  }
}

/** What the designer shows: never seen by members. */
export function sampleStudyPage(
  { configPageSize = 10, dataRange }: StudyListSettings,
  currencyName: string,
): ListPage<StudyListItem> {
  const kinds = dataRange?.value?.length ? dataRange.value : ['1', '2']
  const below = (limit: number) => Math.floor(Math.random() * limit)
  const items = Array.from({ length: configPageSize }, (_, at): StudyListItem => {
    const [resourceType, coin] = [kinds[at % kinds.length]!, below(1000)]
    return {
      id: `${Date.now().toString(36)}${at}`,
      name: t(resourceType === '2' ? 'mrl.113625' : 'mrl.113561'),
      resourceType,
      section: 10,
      visits: 66,
      courseHour: 10,
      finishStatus: 4,
      credit: 6,
      avgScore: below(100),
      label: Math.random() < 0.7 ? below(3) : null,
      coin,
      discountCoin: below(coin),
      currencyName,
    }
  })
  return { items, recordCount: configPageSize }
}
