/*
 * Decides what happens when an outsider taps an attachment of a subject. Kinds that stay closed
 * end in an alert and images are shown at once. The rest pass the guest check first; then an
 * e-book goes to the reader, and another file to the download page if the answer to its request
 * allows it.
 */
import { dispatch } from '@/common/dispatch'
import { alertBox, showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { browseDetailApp } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { showPhotos } from '@/components/frame/Photos/showPhotos'
import { fileAddress } from '@/components/study/documents/fileAddress'
import type { StudyAttachment } from '@/contracts/course'
import { openBook } from './openBook'

const IMAGE = 2
const SCORM = 4
const EPUB = 7
const OTHER = 10

/** Archives stay closed on a phone; which kind it is stands at the end of the name. */
export function closedFileText(
  { attachmentType, name }: Pick<StudyAttachment, 'attachmentType' | 'name'>,
  tellsArchives: boolean,
): string {
  // With tellsArchives, kind 4 gets one of two texts by its ending: plan.RAR gives mrl.202421,
  // library.zip gives mrl.202422. Kind 10 gets the general text either way.
  if (attachmentType === SCORM && tellsArchives) return /\.rar$/i.test(name) ? 'mrl.202421' : 'mrl.202422'
  return attachmentType === SCORM || attachmentType === OTHER ? 'mrl.202416' : ''
}

/** Opens a file of a subject for whoever comes from outside. */
export async function goToDownload(file: StudyAttachment, subjectId: string, tellsArchives = false): Promise<void> {
  const { attachmentId: id, attachmentType: type, name, isCloud, courseId } = file
  const closed = closedFileText(file, tellsArchives)
  if (closed) return alertBox({ title: t('mrl.105046'), message: t(closed), confirmButtonText: t('mrl.105045') })
  try {
    if (type === IMAGE) {
      const { url: src } = await askHere(() => fileAddress(id, isCloud))
      // The await keeps a rejection inside this try; a bare return would hand it to the caller
      // instead of showFailure.
      return await showPhotos([{ src, name }])
    }
    // Pictures apart, files are for members.
    if (browseDetailApp()) return
    if (type === EPUB) return await openBook(file, subjectId)
    const answer = await askHere(() => dispatch('getDownEncodeAuthAction', { id, title: name }))
    // Refused, or open already.
    if (!answer || answer.url) return
    await openPage({ name: 'subject-details-download', params: { id }, query: { name, type, isCloud, courseId } })
  } catch (failure) {
    showFailure(failure)
  }
}
