/*
 * Opens the items and attached files of a learning package. openItem chooses the page by
 * businessType and, for subjects, by subjectType; other kinds open nothing. openFile asks fileKind
 * first and shows a message instead of the viewer for a closed archive.
 */
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { root } from '@/common/root'
import type { LearningPackage, PackageFile, PackageItem } from '../../shared/packages.api'

const COURSE = 1
const SUBJECT = 2
const HOMEWORK = 4
const ON_ANOTHER_SITE = 3

/** Opens what a package holds. Courses and subjects learn which package the member came with: their study counts there. */
export async function openItem(
  { type: pushedBy }: LearningPackage,
  { businessId, businessType, subjectType, isRequired, pushId: sourceId, url, businessName: name }: PackageItem,
): Promise<void> {
  // A package of type 1 is passed on as 2, any other or missing type as 8. The flag becomes 1 or
  // 0, with 0 when it is missing.
  const source = { type: pushedBy === 1 ? 2 : 8, sourceId, isRequired: Number(isRequired ?? 0) }
  if (businessType === COURSE) await openThing('course', businessId, source)
  if (businessType === SUBJECT && subjectType === ON_ANOTHER_SITE)
    await openThing('activity', businessId, { url, name })
  else if (businessType === SUBJECT)
    await openPage({ name: 'subject-detail-index', params: { id: businessId, ...source }, query: { subjectType } })
  if (businessType === HOMEWORK)
    await openPage({ path: `/workDetails/null/${businessId}`, query: { memberId: root.global.currentUser?.id ?? '' } })
}

const ARCHIVES: Record<string, string> = { rar: 'mrl.202421', zip: 'mrl.202422' }
/** Kinds of files as the viewer counts them. */
const KINDS: readonly [kind: number, endings: string[]][] = [
  [1, ['doc', 'docx', 'xls', 'xlsx', 'ppt', 'pptx', 'txt', 'pdf']],
  [2, ['jpg', 'jpeg', 'png', 'gif']],
  [5, ['mp3']],
  [6, ['mp4']],
  [7, ['epub']],
]

/** Any of several endings counts, in this order: "a.pdf.zip" is a document. Archives stay closed on a phone. */
export function fileKind(file: string): { kind?: number; closed?: string } {
  // Drops what stands before the first dot: "a.pdf.rar" gives pdf and rar, and pdf is found before
  // archives are looked at. A name without a dot gives an empty list.
  const endings = file.toLowerCase().split('.').slice(1)
  const kind = KINDS.find(([, words]) => words.some((word) => endings.includes(word)))?.[0]
  return kind ? { kind } : { closed: ARCHIVES[['zip', 'rar'].find((word) => endings.includes(word)) ?? ''] }
}
export function openFile({ attachmentId, name }: PackageFile): Promise<unknown> {
  const { kind, closed } = fileKind(name)
  if (closed) return alertBox({ title: t('mrl.common.property.110423'), message: t(closed) })
  // An unknown ending has neither kind nor closed, so it still goes to the viewer, as type 0.
  return openPage({
    name: 'open-file',
    params: { attachmentId, attachmentType: kind ?? 0 },
    query: { name, notIncludesFilePath: 'true' },
  })
}
