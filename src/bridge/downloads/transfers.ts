import { decrypt } from '@/common/platform/cipher'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { DownloadSection } from '@/contracts/downloads'
import { callHandler } from '../callHandler'
import type { Transfer } from '../container'
import { phoneKind } from '../platforms'
import { freshDownloader, transferFrom, transferState } from '../transfer'
import { deleteDownloadFile, openLocalFile, sizeOnPhone } from './files'
import { encodeAddress, getDownloadPath, targetOf, type LocalFile } from './paths'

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

/**
 * A hotel's Wi-Fi answers every address with its sign-in page, and to the phone that is a download like any other.
 * Throws what doesn't fit off the phone. HarmonyOS may tell no size.
 */
export async function checkWhole(file: LocalFile, total = 0): Promise<void> {
  const size = await sizeOnPhone(file)
  const isUnknown = !size && phoneKind() === 'harmony'
  if (isUnknown || (size && size === (total || size))) return
  await deleteDownloadFile(file)
  throw new Error(`${size} bytes came in place of ${total}`)
}

async function fetchOnHarmony(
  section: DownloadSection,
  source: string,
  tell: (progress: Progress) => void,
): Promise<void> {
  await callHandler('startDownload', {
    url: source,
    fileURL: getDownloadPath(section),
    updateProgress: (progress: number, speed: number) => tell({ progress, speed }),
  })
}

async function fetchByPlugin(
  section: DownloadSection,
  source: string,
  start: number,
  run: Run,
  tell: (progress: Progress) => void,
): Promise<void> {
  const isSizeKnown = Boolean(section.total)
  const begun = Date.now()
  run.transfer = freshDownloader()
  run.transfer.onprogress = ({ lengthComputable, loaded, total }) => {
    const speed = ((loaded - start) * 1000) / Math.max(1, Date.now() - begun)
    if (lengthComputable) tell({ progress: loaded, speed, ...(!isSizeKnown && { total }) })
  }
  await transferFrom(
    run.transfer,
    JSON.stringify({ source, startPos: start }),
    targetOf(getDownloadPath(section)),
    start,
  )
}

/** Fetches what the phone lacks of a file. False: another transfer was faster, this one has not begun. */
export async function fetchRest(
  section: DownloadSection,
  run: Run,
  tell: (progress: Progress) => void,
): Promise<boolean> {
  const isHarmony = phoneKind() === 'harmony'
  const source = encodeAddress(sourceOf(section.url))
  const { total = 0 } = section
  const size = await sizeOnPhone(section)
  if (total && size === total) return true
  // More than the whole is another file of that name: nothing to go on from.
  const start = size < total ? size : 0
  // HarmonyOS goes on from whatever is there, and may not tell how much that is: only what this download has begun stays.
  const isBegun = size ? start : section.progress
  if (isHarmony && !isBegun && (await openLocalFile(section))) await deleteDownloadFile(section)
  if (run.isStopped) throw new Error('stopped before it began')
  if (!isHarmony && transferState.running) return false
  tell({ progress: start, start })
  await (isHarmony ? fetchOnHarmony(section, source, tell) : fetchByPlugin(section, source, start, run, tell))
  try {
    await checkWhole(section, total)
  } catch (error) {
    tell({ progress: 0 })
    throw error
  }
  return true
}
