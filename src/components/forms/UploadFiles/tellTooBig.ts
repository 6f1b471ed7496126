import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import './ownTexts'

/** Says which size a file may have at most. */
export const tellTooBig = (megabytes: number): void => toast(`${t('mrl.upload.tooBig')}${megabytes.toFixed(1)}m`)
