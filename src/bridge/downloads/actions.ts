import type { ServedActions } from '@/common/dispatch'

const list = () => import('./downloads')
const files = () => import('./files')
const single = () => import('./single')

export default {
  startDownload: list,
  getDBDownloadInfo: list,
  pauseDownload: list,
  resumeDownload: list,
  pauseAllDownload: list,
  deleteDownload: list,
  openLocalFile: files,
  getLocalDirectorySize: files,
  simpleDownload: single,
  downloadToDICM: single,
} satisfies ServedActions
