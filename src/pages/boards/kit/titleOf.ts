import { labelText, t } from '@/common/i18n/i18n'
import type { DashWidgetItem } from '../boards.types'

/** What an administrator has called the widget, else its own name. */
export const titleOf = ({ extraParam, aliasKey = '' }: DashWidgetItem): string =>
  extraParam ? labelText({ i18nKey: extraParam.nameKey, name: extraParam.name }) : aliasKey && t(aliasKey)
