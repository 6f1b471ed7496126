import { labelText } from '@/common/i18n/i18n'
import type { WidgetParams } from './widget.types'

/** The widget's title in the member's language, else as it was typed. */
export function widgetName({ titleAttr, i18n, name }: WidgetParams): string {
  const i18nKey = titleAttr?.i18n?.name?.i18nKey || i18n?.name?.i18nKey
  return labelText({ i18nKey, name: titleAttr?.name || name })
}
