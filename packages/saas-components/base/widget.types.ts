import type { BlockParams, CompData } from '@/contracts/engine'

interface TextSetting {
  i18nKey?: string
  zh_cn?: string
}

/** Settings that several widgets share. */
export interface WidgetParams extends BlockParams {
  /** The widget's data at the server. */
  moduleUniqeId?: string
  titleAttr?: { show?: boolean; name?: string; i18n?: { name?: TextSetting } }
  name?: string
  moreName?: string
  nameIsShow?: boolean
  moreIsShow?: boolean
  /** The names that blocks of the older format carry. */
  showComponentName?: boolean
  showMore?: boolean
  style?: string | number
  customUrlIsShow?: boolean
  customUrl?: string
  [field: string]: unknown
}

/** Shared with the widget's panel in the page designer. */
export interface EventBus {
  $on: (event: string, hear: (payload: never) => void) => void
  $off: (event: string, hear: (payload: never) => void) => void
}

/** Props of every widget; each names the type of its own settings. */
export interface WidgetProps<Params extends WidgetParams = WidgetParams> {
  compData: CompData<Params>
  /** Drawn in the page designer. */
  preview?: boolean
  eventBus?: EventBus
}
