import { labelText } from '@/common/i18n/i18n'
import type { BlockParams } from '@/contracts/engine'

export interface TitledParams extends BlockParams {
  showComponentName?: boolean
  componentName?: string
}

/** The title that an administrator gave to a block, in the member's language. One that was emptied leaves its key behind. */
export const componentTitle = ({ componentName, i18n }: TitledParams): string =>
  componentName ? labelText({ i18nKey: i18n?.componentName?.i18nKey, name: componentName }) : ''
