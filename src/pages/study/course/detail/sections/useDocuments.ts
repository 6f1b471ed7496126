/*
 * Chooses how a document or e-book is opened and returns one function for each kind. Both look for
 * a copy on the phone first; a PDF also weighs its size and the network, while an e-book with a
 * copy goes straight to the phone's reader. Reading on the phone runs inside `studyNatively`, and
 * everything else goes to a page of the app, or to the guest page without a login.
 */
import { memberId } from '@/common/identity/memberId'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { CourseSection } from '@/contracts/course'
import type { CoursePage } from '../coursePage'
import { getLocalPath } from '../downloads/localCopy'
import type { CourseDownloads } from '../downloads/useCourseDownloads'
import type { useNativeReading } from '../guards/useNativeReading'
import { openGuestPage } from './openPlace'
import { startsAt } from './playOptions'

/** From here on a document reads better from the phone. */
const BIG = 20_971_520

/** Opens documents and e-books: in their page, or in the phone's reader when they are on the phone. */
export function useDocuments(
  { courseId, params, isPreview }: CoursePage,
  studyNatively: ReturnType<typeof useNativeReading>,
  downloads: CourseDownloads,
) {
  // Left undefined in a preview, so the page opened there isn't asked to commit progress.
  const needCommitProgress = isPreview ? undefined : 'true'

  async function openPdfPage(section: CourseSection): Promise<void> {
    if (!useLoginStore().isLogin) return openGuestPage(section, 'c-pdf')
    const { resourceId, name, fileType, isCloud, attachmentId, id } = section
    // The starting place goes only to the page; `readPdf` hands the phone's reader just a path and
    // a name.
    const location = startsAt(params.value, section)
    await openPage({
      name: 'CoursePDF',
      params: { id: resourceId, fileName: name || t('mrl.105117') },
      query: {
        cName: 'c-pdf',
        name,
        fileType,
        notIncludesFilePath: 'true',
        isCloud,
        attachmentId,
        needCommitProgress,
        needWaterMask: 'true',
        id,
        location,
      },
    })
  }

  // The call is passed as a function, so the reader opens when `studyNatively` runs it and not
  // before.
  const readPdf = (filePath: string, { name }: CourseSection) =>
    studyNatively(() => dispatch('callHandler', 'openPDF', { filePath, sectionName: name }))

  /** A big one may be loaded onto the phone first. */
  async function toPDF(section: CourseSection): Promise<void> {
    const copy = await getLocalPath(courseId, section)
    // An unknown size counts as 0 and so never as big, while a size of exactly `BIG` does. Outside
    // the container no document is big, so nobody is asked to download there.
    const isBig = hasContainer() && (downloads.getSize(section) ?? 0) >= BIG
    // A small document with a copy is still opened online while there is a network; its copy
    // serves only when there is none.
    if (copy && (isBig || !root.isConnectNetwork)) return readPdf(copy, section)
    // Any answer but `online` that isn't empty starts the download. An empty answer leaves `path`
    // empty too, and then nothing opens, just as when the download yields no path.
    const place = isBig ? await downloads.askForPlace() : 'online'
    if (place === 'online') return openPdfPage(section)
    const path = place && (await downloads.downloadDoc(section))
    if (path) await readPdf(path, section)
  }

  async function openEpubWithNative(filePath: string, fileId: string): Promise<void> {
    await studyNatively(async () => {
      // Caught inside the callback, so a reader that fails ends in a toast and `studyNatively`
      // sees a normal end. `readPdf` has no such catch: its failure can reach the caller.
      try {
        await dispatch('callHandler', 'openEpub', { filePath, userId: memberId(), fileId })
      } catch (error) {
        console.warn('e-book', error)
        toast(t(tipsMap.dlOpenEpubFailed))
      }
    })
  }

  async function toEpub(section: CourseSection): Promise<void> {
    const copy = await getLocalPath(courseId, section)
    // This comes before the login check, so a copy opens in the reader whether or not someone is
    // logged in.
    if (copy) return openEpubWithNative(copy, section.resourceId)
    if (!useLoginStore().isLogin) return openGuestPage(section, 'c-epub')
    // The resourceId steps in only when attachmentId is undefined; an empty string or null is
    // passed on as it is.
    const { name, resourceId, attachmentId = resourceId, isCloud, id } = section
    await openPage({
      name: 'study-epub',
      query: { id, name, resourceId, attachmentId, isCloud, courseId, needWaterMask: 'true', needCommitProgress },
    })
  }
  return { toPDF, toEpub }
}
