import { reactive } from 'vue'
import { plugin, type FileEntry, type Transfer } from './container'

/** One transfer at a time on Android and iOS; the download store shows `running` as its `downLoadingStatus`. */
export const transferState = reactive({ running: false })

/** The app's one downloader; a fresh one for each task. */
let downloader: Transfer | undefined
export const currentDownloader = (): Transfer | undefined => downloader
export function freshDownloader(): Transfer {
  downloader = plugin('transfers').create()
  return downloader
}

/** Continues a download at `start`. `source` goes to the downloader as it is. */
export async function transferFrom(own: Transfer, source: string, target: string, start: number): Promise<FileEntry> {
  transferState.running = true
  try {
    return await own.download(source, target, { headers: { Range: `bytes=${start}-` }, trustAllHosts: false })
  } finally {
    transferState.running = false
  }
}
