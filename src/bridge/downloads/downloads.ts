import type { Actions } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { settings } from '@/common/settings/site'
import { downloadKey, useDownloadStore } from '@/common/stores/download/download.store'
import type { DownloadKind, DownloadSection, NewDownload } from '@/contracts/downloads'
import { memberId } from '@/common/identity/memberId'
import { deleteOffksInfo } from '../offline/offks'
import { phoneKind } from '../platforms'
import { deleteDownloadFile, findFileName, isOnPhone } from './files'
import { getDBDownloadInfo } from './list'
import { getDownloadPath, isSameFile } from './paths'
import { pauseDownload, queueInterrupted, runDownload } from './queue'

export { getDBDownloadInfo } from './list'
export { pauseAllDownload, pauseDownload, resumeDownload } from './queue'

const { dlcourse, doing, waiting, finish } = settings().dl
const store = useDownloadStore()

/** Single files bring `id` and `resourceId`, sections `parentId` and `childId`. */
function entryOf({ id = '', resourceId = '', ...known }: NewDownload, type: DownloadKind): DownloadSection {
  return {
    userId: memberId(),
    parentId: id,
    childId: resourceId,
    ...known,
    resourceId,
    type,
    status: waiting,
    progress: 0,
    start: 0,
  }
}

export const startDownload: Actions['startDownload'] = async ({ downSection, type }) => {
  if (!hasContainer()) return toast(t('mrl.download.onlyInApp'))
  await getDBDownloadInfo()
  const section = entryOf(downSection, type)
  const key = downloadKey(section)
  if (type !== dlcourse) toast(t('mrl.1074051'), { duration: 500 })
  // Whoever waits for this very file hears of it also when it has been there all along.
  if (store.curTaskID === key) store.RESET_CURTASK_ID()
  const listed = store.downloadListInfo[key]
  // An administrator may have put another file in the place of the one on the phone.
  const isKnown = listed && listed.resourceId === section.resourceId && isSameFile(listed, section)
  const known = isKnown ? listed : undefined
  if (known?.status === doing) return
  if (known?.status === finish && (await isOnPhone(known))) return store.UPDATE_DOWNLOAD_STATUS({ key, status: finish })
  if (listed && !known) await deleteDownload({ keys: [key] })
  store.ADD_DOWNLOAD_INFO({
    section: {
      ...section,
      progress: known?.progress ?? 0,
      fileName: known ? known.fileName : findFileName(section, section.childId),
    },
  })
  queueInterrupted()
  runDownload(key)
}

/** Takes entries off the list, and their files off the phone once nothing writes there, unless an entry shows the same file by then. */
export const deleteDownload: Actions['deleteDownload'] = async ({ keys }) => {
  for (const key of keys) {
    const entry = store.downloadListInfo[key]
    if (!entry) continue
    const path = getDownloadPath(entry)
    const cleared = pauseDownload({ key }).then(async () => {
      const isShown = Object.values(store.downloadListInfo).some((other) => getDownloadPath(other) === path)
      if (!isShown) await deleteDownloadFile(entry)
    })
    store.DELETE_DOWNLOAD_INFO({ key })
    if (phoneKind() !== 'harmony') await cleared
    if (entry.type === 'knowledge') await deleteOffksInfo({ id: entry.childId }, entry.userId)
  }
}
