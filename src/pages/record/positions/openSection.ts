/*
 * Opens what belongs to a position: a section of its plan, its standard or its manual. Sections go
 * to a page chosen by `businessType`. The standard is shown in a message box, and so is the notice
 * that stands in for a manual when there is no document.
 */
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { root } from '@/common/root'
import { COURSE, EXAM, HOMEWORK, SUBJECT } from './plan'
import type { PositionBasicInfo, PositionSection } from './positions.api'

/** Study counts for the position that the member came with. */
const POSITION = 3

/**
 * A type outside these four opens nothing and raises no error. Only courses and subjects are given
 * `sourceId` and the POSITION type.
 */
export async function openSection({ businessId, businessType, require: isRequired = 0 }: PositionSection, sourceId: string): Promise<void> {
  if (businessType === COURSE) await openThing('course', businessId, { isRequired, entrance: 10, type: POSITION, sourceId })
  if (businessType === SUBJECT) await openPage({ name: 'subject-detail-index', params: { id: businessId, type: POSITION, isRequired, sourceId } })
  if (businessType === HOMEWORK) await openPage({ path: `/workDetails/null/${businessId}`, query: { memberId: root.global.currentUser?.id ?? '' } })
  if (businessType === EXAM) await openThing('exam', businessId, { type: 'course/subject' })
}

type About = Pick<PositionBasicInfo, 'desc' | 'instructionId'>
/**
 * An absent or empty message is replaced by a general text, so the box is not blank.
 */
const tell = (title: string, message?: string) => alertBox({ title: t(title), message: message || t('mrl.105149'), confirmButtonText: t('mrl.105045') })
export const showStandard = ({ desc }: About): Promise<void> => tell('mrl.198130', desc)
const DOCUMENT = 1
export async function showManual({ instructionId }: About): Promise<void> {
  if (!instructionId) return tell('mrl.102815')
  await openPage({ name: 'open-file', params: { attachmentId: instructionId, attachmentType: DOCUMENT }, query: { name: t('mrl.102815'), notIncludesFilePath: 'true' } })
}
