import { readText } from '@/common/stored'
import type { BlockParams } from '@/contracts/engine'

/** What the block on "me" hands over, as administrators stored it. */
export interface OnlineSettings extends BlockParams {
  name?: string
  label?: string
  order?: string | number
  orderField?: string | number
  lAppOLineCount?: string | number
  studyCount?: boolean
  courseCollects?: boolean
  courseScore?: boolean
}

const whole = (value?: string | number) => Math.trunc(Number(value)) || 0
/** An order that was never chosen is stored as 2. */
const UNSET = '2'
const PAGE = 10

/** Where the list begins: what is asked first, and what the filters show as chosen. */
export function startOf(config?: string) {
  const settings = readText<OnlineSettings>(config, {})
  const isUnset = String(settings.order) === UNSET
  const orderField = whole(settings.orderField)
  const order = isUnset ? 0 : whole(settings.order)
  return {
    settings,
    pageSize: whole(settings.lAppOLineCount) || PAGE,
    first: { order, orderField } as Record<string, unknown>,
    chosen: { order: isUnset ? '' : order, orderField },
  }
}
