/*
 * Shows what a position says about itself: its description in an alert, its manual as an opened
 * file, or the alert's fallback text where there is none.
 */
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import type { PositionBasicInfo } from './positions.api'

type About = Pick<PositionBasicInfo, 'desc' | 'instructionId'>
/**
 * Uses || rather than ??, so an empty message gets the fallback text as well.
 */
const tell = (title: string, message?: string) =>
  alertBox({ title: t(title), message: message || t('mrl.105149'), confirmButtonText: t('mrl.105045') })
export const showStandard = ({ desc }: About): Promise<void> => tell('mrl.198130', desc)
const DOCUMENT = 1
export async function showManual({ instructionId }: About): Promise<void> {
  if (!instructionId) return tell('mrl.102815')
  await openPage({
    name: 'open-file',
    params: { attachmentId: instructionId, attachmentType: DOCUMENT },
    query: { name: t('mrl.102815'), notIncludesFilePath: 'true' },
  })
}
