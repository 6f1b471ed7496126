import { t } from '@/common/i18n/i18n'
import './ownTexts'

/** How an answered question of an exam turned out. */
export const verdictText = (isRight: boolean): string => t(isRight ? 'mrl.1072910' : 'mrl.1072911')
