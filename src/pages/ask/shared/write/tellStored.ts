import { bus } from '@/common/bus'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { Stored } from '../posts.api'
import type {} from '../onWritten'
import './ownTexts'

/** To the member, and to the lists that it belongs into. Some texts show only once somebody has looked at them. */
export function tellStored({ auditStatus }: Stored): void {
  toast(t(auditStatus === 0 ? 'mrl.213507358561800192' : 'mrl.186558'))
  bus.emit('postWritten')
}
