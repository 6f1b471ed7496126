/*
 * Turns what a package holds into navigation: items go to the page for their kind, files to the
 * `open-file` page or, for archives, to an alert. Nothing is kept between calls. For a file, a
 * reason against opening is looked for first, and navigation follows when there is none.
 */
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { root } from '@/common/root'
import { ARCHIVE, kindOfFile, OTHER } from '../shared/fileKinds'
import type { LearningPackage, PackageFile, PackageItem } from './packages.api'

const COURSE = 1
const SUBJECT = 2
const HOMEWORK = 4
const ON_ANOTHER_SITE = 3

/** Opens what a package holds. Courses and subjects learn which package the member came with: their study counts there. */
export async function openItem(
  { type: pushedBy }: LearningPackage,
  { businessId, businessType, subjectType, isRequired, pushId: sourceId, url, businessName: name }: PackageItem,
): Promise<void> {
  // A package of type 1 gives source type 2, others give 8. `isRequired` may be a flag or a
  // number: true becomes 1, missing becomes 0.
  const source = { type: pushedBy === 1 ? 2 : 8, sourceId, isRequired: Number(isRequired ?? 0) }
  if (businessType === COURSE) await openThing('course', businessId, source)
  // Has to come before the plain subject branch, which would otherwise take these as well; they
  // get `url` and `name` in place of the source.
  if (businessType === SUBJECT && subjectType === ON_ANOTHER_SITE)
    await openThing('activity', businessId, { url, name })
  else if (businessType === SUBJECT)
    await openPage({ name: 'subject-detail-index', params: { id: businessId, ...source }, query: { subjectType } })
  if (businessType === HOMEWORK)
    await openPage({ path: `/workDetails/null/${businessId}`, query: { memberId: root.global.currentUser?.id ?? '' } })
}

/** Archives stay closed on a phone; key of the reason. */
export function whyClosed(file: string): string | undefined {
  if (kindOfFile(file).attachmentType !== ARCHIVE) return undefined
  // Case doesn't matter, but the ending must stop there: "a.RAR" matches, "a.rare" doesn't.
  return /\.rar\b/i.test(file) ? 'mrl.202421' : 'mrl.202422'
}
export function openFile({ attachmentId, name }: PackageFile): Promise<unknown> {
  const why = whyClosed(name)
  if (why) return alertBox({ title: t('mrl.common.property.110423'), message: t(why) })
  const { attachmentType } = kindOfFile(name)
  return openPage({
    name: 'open-file',
    params: { attachmentId, attachmentType: attachmentType === OTHER ? 0 : attachmentType },
    query: { name, notIncludesFilePath: 'true' },
  })
}
