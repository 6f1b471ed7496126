import { watch } from 'vue'
import { root } from '@/common/root'
import { onSessionChange } from '@/common/session/session'
import { settings } from '@/common/settings/site'
import { useDownloadStore } from '@/common/stores/download/download.store'
import { checkConnectNetwork } from '../device/services'
import { memberId } from '../offline/member'
import { phoneKind } from '../platforms'
import { transferState } from '../transfer'
import { fetchRest, type Run } from './transfers'

const { doing, waiting, finish } = settings().dl
const store = useDownloadStore()

/** By key. One at a time, except on HarmonyOS, where several run side by side. */
const runs = new Map<string, Run & { ended: Promise<void> }>()
const isTaken = () => phoneKind() !== 'harmony' && (runs.size > 0 || transferState.running)

async function fetchFile(key: string, run: Run): Promise<void> {
  const section = store.downloadListInfo[key]!
  let isBegun = false
  try {
    const isWhole = await fetchRest(section, run, (progress) => {
      // Only now is it sure that the transfer starts.
      if (!isBegun) store.UPDATE_DOWNLOAD_STATUS({ key, status: doing })
      isBegun = true
      store.UPDATE_DOWNLOAD_PROGRESS({ key, ...progress })
    })
    if (!isWhole) return
    store.UPDATE_DOWNLOAD_PROGRESS({ key, progress: section.total || (section.progress ?? 0) })
    store.UPDATE_DOWNLOAD_STATUS({ key, status: finish })
  } catch (error) {
    // A connection may break before the phone tells that the network has gone.
    await checkConnectNetwork()
    if (run.isStopped) return
    console.warn('download', error)
    store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting, paused: 'failed' })
    store.DOWN_LOAD_FAILED({ key })
  }
}

/** Runs an entry, or leaves it waiting while another transfer runs. */
export function runDownload(key: string): void {
  if (!store.downloadListInfo[key] || runs.has(key) || isTaken()) return
  const run: Run = { isStopped: false }
  const ended = fetchFile(key, run).then(() => {
    runs.delete(key)
    autoStartNextTask()
  })
  runs.set(key, Object.assign(run, { ended }))
}

const ownEntries = () => Object.entries(store.downloadListInfo).filter(([, { userId, status }]) => userId === memberId() && status !== finish)

/** What the member paused, and what failed, waits for the member. */
function autoStartNextTask(): void {
  const next = ownEntries().find(([, { status, paused }]) => status === waiting && !paused)
  if (next) runDownload(next[0])
}

/** Once the member takes up a download on Wi-Fi, those that lost theirs follow it. HarmonyOS doesn't tell Wi-Fi from mobile data. */
export function queueInterrupted(): void {
  if (phoneKind() === 'harmony' ? !root.isConnectNetwork : !root.isWifiNetwork) return
  for (const [key, { paused }] of ownEntries()) if (paused === 'network') store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting })
}

function stop(run: Run): void {
  run.isStopped = true
  run.transfer?.abort()
}

/** Settles when nothing writes to the file any more. */
export async function pauseDownload({ key }: { key: string }): Promise<void> {
  const run = runs.get(key)
  store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting, paused: 'member' })
  if (run) stop(run)
  if (phoneKind() !== 'harmony') await run?.ended
}

function pauseAll(paused: 'member' | 'network'): void {
  for (const [key, entry] of ownEntries()) if (!entry.paused) store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting, paused })
  runs.forEach(stop)
}
export const pauseAllDownload = async (): Promise<void> => pauseAll('member')

export async function resumeDownload({ key }: { key: string }): Promise<void> {
  const run = phoneKind() === 'harmony' ? runs.get(key) : undefined
  store.UPDATE_DOWNLOAD_STATUS({ key, status: run ? doing : waiting })
  queueInterrupted()
  if (run) run.isStopped = false
  else runDownload(key)
}

watch(() => [root.isWifiNetwork, root.isConnectNetwork], ([wifi, connected], [hadWifi, wasConnected]) => {
  if ((hadWifi && !wifi) || (wasConnected && !connected)) pauseAll('network')
}, { flush: 'sync' })

watch(() => transferState.running, (isRunning) => {
  store.SET_LOADER_DL_STATUS(isRunning)
  // A file outside the list may have held the next one back.
  if (!isRunning) autoStartNextTask()
}, { flush: 'sync' })

onSessionChange(() => runs.forEach(stop))
