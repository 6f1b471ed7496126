/*
 * Brings an e-book to the reader. Without a container it opens the study-epub page. Inside one it
 * looks in the download store for a finished copy and opens that; otherwise it starts a download
 * and says so in a toast, and the book has to be tapped again later.
 */
import { memberId } from '@/common/identity/memberId'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'
import { settings } from '@/common/settings/site'
import { downloadKey, useDownloadStore } from '@/common/stores/download/download.store'
import { fileAddress } from '@/components/study/documents/fileAddress'
import type { StudyAttachment } from '@/contracts/course'

/** An e-book is read in the phone's own reader once it lies on the phone; browsers have a page for it. */
export async function openBook(
  { attachmentId, name, isCloud, courseId }: StudyAttachment,
  subjectId: string,
): Promise<void> {
  if (!hasContainer())
    return openPage({
      name: 'study-epub',
      query: { attachmentId, name, isCloud, courseId, notIncludesFilePath: 'true' },
    })
  const userId = memberId()
  const { dlsubject: type, finish } = settings().dl
  // Joined from member and subject, so the entries of two members on one phone stay apart. The
  // lookup and the new download both use it.
  const id = userId + subjectId
  const kept = useDownloadStore().downloadListInfo[downloadKey({ type, parentId: id, childId: attachmentId })]
  // A finished entry is not enough: when openLocalFile gives no path for it, the book is
  // downloaded anew.
  const filePath = kept?.status === finish ? await dispatch('openLocalFile', { url: kept.url, userId }) : undefined
  if (filePath) return void (await dispatch('callHandler', 'openEpub', { filePath, userId, fileId: attachmentId }))
  const { url, size: total } = await masked(() => fileAddress(attachmentId, isCloud))
  useDownloadStore().singleDownload = true
  await dispatch('startDownload', {
    downSection: {
      id,
      resourceId: attachmentId,
      childName: name,
      userId,
      url,
      extention: 'epub',
      total,
      progress: 0,
      start: 0,
    },
    type,
  })
  toast(t('mrl.subject.bookLoads'))
}
