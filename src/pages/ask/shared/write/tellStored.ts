import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { Stored } from '../posts.api'
import './ownTexts'

/** Some texts show only once somebody has looked at them. */
export const tellStored = ({ auditStatus }: Stored): void =>
  toast(t(auditStatus === 0 ? 'mrl.213507358561800192' : 'mrl.186558'))
