import { getThousandW } from '@/common/format/numbers'
import { labelText, t } from '@/common/i18n/i18n'
import { centerConstants } from './centerConstants'

/** A figure of a header panel, as administrators chose it. */
export interface PanelFigureSetting {
  type?: number | string
  show?: boolean
  /** The period. */
  range?: number | string
  /** Message key of its label, and the label where that has no text. */
  'd-name'?: string
  name?: string
  /** Shown in the page designer. */
  value?: number | string
  defaultValue?: number | string
}

/** A figure as the panel draws it. */
export interface ShownFigure {
  id: string
  name: string
  value: string
  period?: string
}

/** The third period is no longer offered: what was stored with it counts the whole time. */
export const rangeOf = ({ range }: PanelFigureSetting = {}): 0 | 1 => (Number(range) === 1 ? 1 : 0)
/** As most services want it: nothing for the whole time. */
export const rangeQuery = (figure?: PanelFigureSetting): 1 | '' => rangeOf(figure) || ''
export const periodOf = (figure: PanelFigureSetting): string => t(centerConstants.rangeMap[rangeOf(figure)])
export const labelOf = ({ 'd-name': i18nKey, name }: PanelFigureSetting): string => labelText({ i18nKey, name })

/** A figure that isn't known is no zero. */
export const figureText = (value: number | string | null | undefined): string =>
  value === undefined || value === null || value === '' ? '-' : getThousandW(value)
/** A field that an answer leaves out counts as 0; without an answer there is no figure. */
export const fieldOf = (answer: object | null | undefined, field: string): number | undefined =>
  answer ? Number((answer as Record<string, unknown>)[field] ?? 0) : undefined
