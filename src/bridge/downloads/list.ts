import { watch } from 'vue'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { settings } from '@/common/settings/site'
import { keepStored, readStored } from '@/common/stored'
import { downloadKey, useDownloadStore, type DownloadList } from '@/common/stores/download/download.store'
import type { DownloadSection } from '@/contracts/downloads'
import { startPlugin } from '../startPlugin'
import { sizeOnPhone } from './files'

const { dbTag, finish, waiting } = settings().dl
const store = useDownloadStore()

/** Each call of the container lowers the loading mask, which is none of this module's business. */
function saveNativeCache(): void {
  const { loaded } = root
  void startPlugin('storageSaveNativeCache')
  root.loaded = loaded
}

export function persisnceDownloadInfo(list: DownloadList): void {
  for (const key of Object.keys(list)) if (!list[key]) delete list[key]
  keepStored(dbTag, list)
  saveNativeCache()
}
const keep = () => {
  if (store.isRestored) persisnceDownloadInfo(store.downloadListInfo)
}
watch(() => store.downStatusFlag, keep)
// The app may be ended in the background: HarmonyOS goes on with what the list says has begun.
document.addEventListener('pause', keep)

/** The list knows how far a download was when it was last written. HarmonyOS has gone on since, and any phone may end the app just when a file is whole. */
async function measure(entry: DownloadSection): Promise<void> {
  const key = downloadKey(entry)
  const progress = await sizeOnPhone(entry)
  if (progress) store.UPDATE_DOWNLOAD_PROGRESS({ key, progress })
  if (progress && progress === entry.total && store.downloadListInfo[key]?.status === waiting)
    store.UPDATE_DOWNLOAD_STATUS({ key, status: finish })
}

/** No transfer survives a restart or another sign-in: what ran or was next in turn waits for the member. */
export async function getDBDownloadInfo(): Promise<void> {
  if (store.isRestored) return
  const list = readStored<DownloadList | null>(dbTag, null)
  const open = Object.values(list ?? {}).filter(({ status }) => status !== finish)
  for (const entry of open)
    Object.assign(entry, { status: waiting, paused: entry.paused ?? 'network', speed: undefined })
  store.GET_DB_INFO(list)
  // Nothing waits for it: downloads that are asked for now keep their order.
  for (const entry of open) quietly('size on the phone', measure(entry))
}
