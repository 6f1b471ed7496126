/*
 * Resolves file addresses and drives the one current downloader through the container's plug-ins.
 * The downloader is shared state in `../transfer`: `download_initFileTransfer` renews it, and the
 * progress handler and the transfer itself then work on whichever one is current. Without one, no
 * transfer starts.
 */
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { plugin } from '../container'
import { currentDownloader, freshDownloader, transferFrom, transferState } from '../transfer'
import type { PluginMethodArgs, PluginTable } from './table'

/**
 * The shape is only asserted with a cast, so callers have to supply all three fields.
 */
interface DownloadTask {
  uriData: string
  fileURL: string
  start: number
}

function resolveAddress({ kind, params, resolve, reject }: PluginMethodArgs): void {
  if (kind === 'harmony') return
  try {
    plugin('files').resolve(String(params)).then(resolve, reject)
  } catch (error) {
    // Reached only by what is thrown at once, for instance while getting the plug-in; a promise
    // that fails goes to `reject`. After the alert the caller gets no answer.
    void alertBox({ message: `${t('mrl.213519313536005120')}${t('mrl.colon')}${String(error)}` })
  }
}

/** Dropped without an answer while another transfer runs: whoever asks looks at `transferState` first. */
function createDownloadTask({ kind, params, resolve, reject }: PluginMethodArgs): void {
  const downloader = currentDownloader()
  if (kind === 'harmony' || transferState.running || !downloader) return
  const { uriData, fileURL, start } = params as DownloadTask
  transferFrom(downloader, uriData, fileURL, start).then(resolve, reject)
}

function taskOnProgress({ kind, resolve }: PluginMethodArgs): void {
  const downloader = currentDownloader()
  if (kind === 'harmony') return
  // There is one place for a handler, so a later call replaces the earlier one, and `resolve` may
  // run many times during a transfer.
  if (downloader) downloader.onprogress = resolve
  else console.warn('downloader is null')
}

/** HarmonyOS has handlers of the promise bridge for all of this. */
export const fileMethods: PluginTable = {
  file_applicationStorageDirectory: ({ kind }) =>
    kind === 'harmony' ? undefined : window.mrlContainer?.plugins?.files.applicationFolder,
  file_resolveLocalFileSystemURL: resolveAddress,
  download_getDownloader: () => currentDownloader(),
  // Call it before setting a progress handler, which belongs to the downloader that is current at
  // that moment.
  download_initFileTransfer: ({ kind }) => {
    if (kind !== 'harmony' && window.mrlContainer?.plugins) freshDownloader()
  },
  download_createDownloadTask: createDownloadTask,
  download_taskOnProgress: taskOnProgress,
}
