/*
 * Opens an item from its copy on the phone when a finished one is there. The returned function
 * looks up the download entry and has the phone turn it into a path; then it either answers with a
 * viewer and an address for the page, or starts the phone's reader in the background. For the
 * reader, share info is gathered first, under a time limit. An answer of undefined leaves it to
 * the caller to get the file another way.
 */
import { useLocalFiles } from '@/bridge/localFiles'
import { memberId } from '@/common/identity/memberId'
import { componentsShareTempUrl } from '@/bridge/sharing/sharing.api'
import { getStudyCollect } from '@/common/api/collect.api'
import { knowledgeApiPaths as paths } from '@/common/api/knowledge.api'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { goBack } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { hasContainer } from '@/common/platform/container'
import { isHarmony } from '@/common/platform/platform'
import { root } from '@/common/root'
import { getLocalBackendUrl, joinUrl } from '@/common/settings/settings'
import { settings } from '@/common/settings/site'
import { useDownloadStore } from '@/common/stores/download/download.store'
import { keyOf, opensOnPhone } from '@/components/knowledge/findDownload'
import { BOOK, isDocument, PICTURE, SOUND, VIDEO } from '@/components/knowledge/kinds'
import { shareMessage } from '@/components/knowledge/shareMessage'
import type { KnowledgeInfo } from '@/contracts/knowledge'
import type { ReaderShareInfo } from '@/contracts/sharing'
import type { OpenedFile } from './openFile'

const APPROVED = 1
/** The reader opens without what takes longer. */
const PATIENCE = 1500
/**
 * Never rejects: a failure and a late answer both end in the fallback. An answer after 2000 ms is
 * ignored, as the fallback won at 1500; the request itself isn't cancelled.
 */
const soon = <T>(what: Promise<T>, otherwise: T): Promise<T> =>
  Promise.race([what, new Promise<T>((resolve) => setTimeout(resolve, PATIENCE, otherwise))]).catch(() => otherwise)

const onBackend = (path: string) => joinUrl(getLocalBackendUrl(), path)

/** The phone's readers share, collect and rate by themselves; what isn't approved yet only its owner sees. */
async function readerShareInfo(item: KnowledgeInfo, homeConfigId?: string): Promise<ReaderShareInfo | undefined> {
  if (item.auditStatus !== APPROVED) return undefined
  const { id, name: collectName, uploadMemberId, collectionMemberCount, type: fileType } = item
  const organizationId = root.global.currentUser?.rootOrganization?.id ?? ''
  // Side by side, so the two waits together cost at most about 1500 ms, not 3000.
  const [collectId, templates] = await Promise.all([
    soon(getStudyCollect(id), ''),
    soon(componentsShareTempUrl(organizationId), {}),
  ])
  return dispatch('packageShareInfo', {
    message: shareMessage(item, homeConfigId),
    templates,
    collect: {
      businessId: id,
      businessType: '7',
      collectName,
      uploadMemberId,
      collectionMemberCount,
      fileType,
      collectUrl: onBackend(paths.systemCollectUrl),
      collectId,
    },
    score: {
      id,
      type: 0,
      businessType: 0,
      getScoreUrl: onBackend(paths.scoreUrl),
      postScoreUrl: onBackend(paths.knowledgeScoreUrl),
    },
  })
}

const VIEWERS: Partial<Record<number, OpenedFile['viewer']>> = {
  [VIDEO]: 'video',
  [SOUND]: 'sound',
  [PICTURE]: 'picture',
}

/** An item that the member has taken along is opened from the phone. */
export function useLocalCopy() {
  const addressOf = useLocalFiles()
  const isLeft = useLeft()

  // Settles its own errors, since the caller doesn't wait for it.
  async function read(path: string, item: KnowledgeInfo, homeConfigId?: string): Promise<void> {
    const { name, type, resourceId } = item
    try {
      const shareInfo = await readerShareInfo(item, homeConfigId)
      // The member may have gone elsewhere while the share info was fetched; the reader must not
      // open over another page.
      if (isLeft()) return
      await dispatch('callHandler', 'setWaterMaskPath', 'knowledge')
      if (type === BOOK)
        await dispatch('callHandler', 'openEpub', { filePath: path, userId: memberId(), fileId: resourceId, shareInfo })
      else await dispatch('callHandler', 'openPDF', { filePath: path, sectionName: name, shareInfo })
    } catch (error) {
      console.warn('reader', error)
      toast(t('mrl.knowledge.unreadable'))
    }
    // Also after a failure: the page below has no content of its own to show. Whoever has already
    // left must not be taken back a step further.
    if (!isLeft()) void goBack()
  }

  /** "reader": the phone shows it. Nothing: there is no whole copy on the phone. */
  return async (item: KnowledgeInfo, homeConfigId?: string): Promise<OpenedFile | 'reader' | undefined> => {
    if (!hasContainer()) return undefined
    await dispatch('getDBDownloadInfo')
    const entry = useDownloadStore().downloadListInfo[keyOf(item)]
    // An unfinished download counts as none, and so does a missing entry.
    if (entry?.status !== settings().dl.finish || !opensOnPhone(item.type, entry)) return undefined
    const path = await dispatch('openLocalFile', entry)
    if (!path) return undefined
    const { total: size } = entry
    const viewer = VIEWERS[item.type]
    if (viewer) return { viewer, url: await addressOf(path), size }
    if (isHarmony && isDocument(item.type)) return { viewer: 'document', url: await addressOf(path) }
    // Not awaited, so the caller learns at once that the phone takes over.
    void read(path, item, homeConfigId)
    return 'reader'
  }
}
