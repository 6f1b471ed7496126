import { watch } from 'vue'
import { settings } from '@/common/settings/site'
import { keepStored, readStored } from '@/common/stored'
import { useDownloadStore, type DownloadList } from '@/common/stores/download/download.store'
import { startPlugin } from '../startPlugin'

const { dbTag, finish, waiting } = settings().dl
const store = useDownloadStore()

export function persisnceDownloadInfo(list: DownloadList): void {
  for (const key of Object.keys(list)) if (!list[key]) delete list[key]
  keepStored(dbTag, list)
  void startPlugin('storageSaveNativeCache')
}
const keep = () => {
  if (store.isRestored) persisnceDownloadInfo(store.downloadListInfo)
}
watch(() => store.downStatusFlag, keep)
// The app may be ended in the background: HarmonyOS goes on with what the list says has begun.
document.addEventListener('pause', keep)

/** No transfer survives a restart or another sign-in: what ran or was next in turn waits for the member. */
export async function getDBDownloadInfo(): Promise<void> {
  if (store.isRestored) return
  const list = readStored<DownloadList | null>(dbTag, null)
  const open = Object.values(list ?? {}).filter(({ status }) => status !== finish)
  for (const entry of open)
    Object.assign(entry, { status: waiting, paused: entry.paused ?? 'network', speed: undefined })
  store.GET_DB_INFO(list)
}
