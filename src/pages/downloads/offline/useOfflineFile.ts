import { reactive } from 'vue'
import { useLocalFiles } from '@/bridge/localFiles'
import { memberId } from '@/common/identity/memberId'
import type { StudyRecord } from '@/bridge/offline/study'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { goBack } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { isHarmony } from '@/common/platform/platform'
import { settings } from '@/common/settings/site'
import { downloadKey } from '@/common/stores/download/download.store'
import type { CompletedLocation } from '@/contracts/players'
import type { OffInfo } from '../offInfo'
import type { StudyClock } from './useOfflineStudy'

/** What an in-page player gets. */
export interface OfflineOptions {
  /** The file; for players in the page an address that it may load. */
  url: string
  title: string
  /** Second or page to begin at. */
  location?: string | number
  completedLocation?: CompletedLocation
  totalTime: number
}
export type ActivePlayer = 'c-video' | 'c-audio' | 'c-picture' | 'c-pdf' | 'c-epub'

const PICTURES = ['png', 'jpg', 'jpeg', 'gif', 'webp', 'bmp']

/** Which player in the page shows a type; the phone has readers for the others. */
function playerOf(type: string): ActivePlayer | undefined {
  if (isHarmony && (type === 'pdf' || type === 'epub')) return `c-${type}`
  if (type === 'mp4') return 'c-video'
  if (type === 'mp3') return isHarmony ? 'c-video' : 'c-audio'
  return PICTURES.includes(type) ? 'c-picture' : undefined
}

/** Finds a downloaded file and shows it, in the page or in the phone's reader. */
export function useOfflineFile(info: OffInfo, clock: StudyClock) {
  const addressOf = useLocalFiles()
  const state = reactive({
    face: 'loading' as 'loading' | 'content' | 'missing' | 'unknown',
    activePlayer: undefined as ActivePlayer | undefined,
    options: undefined as OfflineOptions | undefined,
  })

  async function read(path: string): Promise<void> {
    const { resType, id, name } = info
    if (resType === 'pdf')
      await dispatch('callHandler', 'openPDF', { filePath: path, sectionName: t('mrl.common.112601') })
    else if (resType === 'epub')
      await dispatch('callHandler', 'openEpub', { filePath: path, userId: memberId(), fileId: id })
    else await dispatch('callHandler', 'openWebView', { url: await addressOf(path), title: name })
  }

  const isLeft = useLeft()
  function leave(note?: string): void {
    if (note) toast(t(note))
    if (!isLeft()) goBack()
  }

  /** Back to the list once the reader is closed. */
  async function openInReader(path: string): Promise<void> {
    let note: string | undefined
    clock.start()
    try {
      await read(path)
    } catch (error) {
      console.warn('reader', error)
      note = info.resType === 'epub' ? 'mrl.202404' : 'mrl.download.unreadable'
    }
    await clock.stop()
    leave(note)
  }

  async function open(record: StudyRecord): Promise<void> {
    const { id, type, courseId, url, resType, name, totalTime } = info
    const { SIMPLA_DOWNLOAD_DIR } = settings().global
    const player = playerOf(resType)
    if (!player && !/^(pdf|epub)$|htm/.test(resType)) return void (state.face = 'unknown')
    const path = await dispatch('openLocalFile', {
      url,
      userId: url.includes(SIMPLA_DOWNLOAD_DIR) ? SIMPLA_DOWNLOAD_DIR : memberId(),
    })
    // The phone may have cleared its storage: the list then offers the file for download again.
    if (!path)
      void dispatch('pauseDownload', { key: downloadKey({ type, parentId: memberId() + courseId, childId: id }) })
    if (isLeft()) return
    if (!player) return path ? openInReader(path) : leave('mrl.download.missing')
    if (!path) return void (state.face = 'missing')
    const { lessonLocation, completedLocation, resourceTotalTime } = record
    // The phone's own player takes the file itself.
    const isNative = player === 'c-video' && !isHarmony
    state.options = {
      url: isNative ? path : await addressOf(path),
      title: name,
      location: lessonLocation,
      completedLocation,
      totalTime: totalTime || Number(resourceTotalTime) || 0,
    }
    state.activePlayer = player
    state.face = 'content'
    // Media count by their players.
    if (['c-pdf', 'c-epub', 'c-picture'].includes(player)) clock.start()
  }
  return { state, open }
}
