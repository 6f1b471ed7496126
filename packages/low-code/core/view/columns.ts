import type { CSSProperties } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'

/** What containers keep about their columns. */
export interface ColumnSettings {
  /** "1:2", "无分栏" (one column) or "高级" (`advanceSettingData`). */
  typeVal?: string
  advanceSettingData?: { type?: string; value?: number | string }[]
  childListAttr?: { boxOptions?: CSSProperties; flexOptions?: CSSProperties }[]
  hasMinHeight?: string | number
  minHeight?: number | string
}
export interface Column {
  parts: PageComponent[]
  style: CSSProperties
}

const ONE = '无分栏'
const ADVANCED = '高级'

/** How the width is shared among the columns. */
export function sharesOf({ typeVal = '', advanceSettingData = [] }: ColumnSettings): (number | string)[] {
  if (typeVal === ONE) return [1]
  if (typeVal === ADVANCED)
    return advanceSettingData.map(({ type, value }) => (type === 'percentage' ? Number(value) : 'inherit'))
  return String(typeVal || 1)
    .split(':')
    .map(Number)
}

export function columnsOf(attr: ColumnSettings & { childList?: PageComponent[][] }): Column[] {
  const shares = sharesOf(attr)
  const lists = (attr.childList ?? []).slice(0, attr.typeVal === ONE ? 1 : undefined)
  return lists.map((parts, at) => {
    const { boxOptions, flexOptions } = attr.childListAttr?.[at] ?? {}
    const share = shares[at] ?? 1
    // Without a share a column is as wide as its own settings say.
    const own = share === 'inherit' ? { flexGrow: 0, flexBasis: 'auto' } : { flexGrow: share }
    return { parts, style: { ...own, ...boxOptions, ...flexOptions } }
  })
}

export const leastHeight = ({ hasMinHeight, minHeight }: ColumnSettings): string =>
  String(hasMinHeight) === '1' ? `${Number(minHeight) || 0}px` : '0'
