import { decrypt } from '@/common/platform/cipher'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { DownloadSection } from '@/contracts/downloads'
import { callHandler } from '../callHandler'
import type { Transfer } from '../container'
import { phoneKind } from '../platforms'
import { freshDownloader, transferFrom, transferState } from '../transfer'
import { sizeOnPhone } from './files'
import { encodeAddress, getDownloadPath, targetOf } from './paths'

/** One download as long as it is looked up and fetched. HarmonyOS can't stop its transfers. */
export interface Run {
  transfer?: Transfer
  /** The app itself ended it: what comes back as an error is no failure. */
  isStopped: boolean
}
export type Progress = { progress: number; start?: number; total?: number; speed?: number }

/** Media come through the content network, where the tenant has one. */
export function sourceOf(url: string): string {
  const { cdnPreviewAddress } = useSysStore().settingData
  if (!cdnPreviewAddress || !/\.mp[34]/.test(url)) return url
  const root = [getLocalBackendUrl(true), getLocalBackendUrl()].find((address) => url.includes(address))
  return root ? url.replace(root, () => decrypt(cdnPreviewAddress)) : url
}

/** Fetches what the phone lacks of a file. False: another transfer was faster, this one has not begun. */
export async function fetchRest(section: DownloadSection, run: Run, tell: (progress: Progress) => void): Promise<boolean> {
  const path = getDownloadPath(section)
  const source = encodeAddress(sourceOf(section.url))
  if (phoneKind() === 'harmony') {
    tell({ progress: 0, start: 0 })
    await callHandler('startDownload', { url: source, fileURL: path, updateProgress: (progress: number, speed: number) => tell({ progress, speed }) })
    return true
  }
  const { total = 0 } = section
  const size = await sizeOnPhone(section)
  if (run.isStopped) throw new Error('stopped before it began')
  if (total && size === total) return true
  // More than the whole is another file of that name: nothing to go on from.
  const start = size < total ? size : 0
  if (transferState.running) return false
  tell({ progress: start, start })
  const begun = Date.now()
  run.transfer = freshDownloader()
  run.transfer.onprogress = ({ lengthComputable, loaded, total: whole }) => {
    const speed = (loaded - start) * 1000 / Math.max(1, Date.now() - begun)
    if (lengthComputable) tell({ progress: loaded, speed, ...!total && { total: whole } })
  }
  await transferFrom(run.transfer, JSON.stringify({ source, startPos: start }), targetOf(path), start)
  return true
}
