import { watch } from 'vue'
import type { Actions } from '@/common/dispatch'
import { root } from '@/common/root'
import { onSessionChange } from '@/common/session/session'
import { settings } from '@/common/settings/site'
import { useDownloadStore } from '@/common/stores/download/download.store'
import type { DownloadSection } from '@/contracts/downloads'
import { checkConnectNetwork } from '../device/services'
import { memberId } from '@/common/identity/memberId'
import { phoneKind } from '../platforms'
import { transferState } from '../transfer'
import { isSameFile } from './paths'
import { fetchRest, type Run } from './transfers'

const { doing, waiting, finish } = settings().dl
const store = useDownloadStore()

/** By entry. One at a time, except on HarmonyOS, where several run side by side, and none can be broken off. */
const runs = new Map<string, Run & { ended: Promise<void> }>()
const isHarmony = () => phoneKind() === 'harmony'
const isTaken = () => !isHarmony() && (runs.size > 0 || transferState.running)

async function fetchFile(key: string, section: DownloadSection, run: Run): Promise<void> {
  /** The entry may be gone by now, or stand for another file. */
  const isListed = () => {
    const entry = store.downloadListInfo[key]
    return Boolean(entry && isSameFile(entry, section))
  }
  let isBegun = false
  try {
    const isWhole = await fetchRest(section, run, (progress) => {
      if (!isListed()) return
      // Only now is it sure that the transfer starts.
      if (!isBegun) store.UPDATE_DOWNLOAD_STATUS({ key, status: doing })
      isBegun = true
      store.UPDATE_DOWNLOAD_PROGRESS({ key, ...progress })
    })
    if (!isWhole || !isListed()) return
    store.UPDATE_DOWNLOAD_PROGRESS({ key, progress: section.total || (section.progress ?? 0) })
    store.UPDATE_DOWNLOAD_STATUS({ key, status: finish })
  } catch (error) {
    // A connection may break before the phone tells that the network has gone.
    await checkConnectNetwork()
    if (run.isStopped || !isListed()) return
    console.warn('download', error)
    store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting, paused: root.isConnectNetwork ? 'failed' : 'network' })
    if (root.isConnectNetwork) store.DOWN_LOAD_FAILED({ key })
  }
}

/** Runs an entry, or leaves it waiting while another transfer runs. */
export function runDownload(key: string): void {
  const section = store.downloadListInfo[key]
  if (!section || runs.has(key) || isTaken()) return
  const run: Run = { isStopped: false }
  const ended = fetchFile(key, section, run).then(() => {
    runs.delete(key)
    autoStartNextTask()
  })
  runs.set(key, Object.assign(run, { ended }))
}

const ownEntries = () =>
  Object.entries(store.downloadListInfo).filter(([, { userId, status }]) => userId === memberId() && status !== finish)

/** What the member paused, and what failed, waits for the member. */
function autoStartNextTask(): void {
  for (const [key, { paused }] of ownEntries()) if (!paused) runDownload(key)
}

/** Once the member takes up a download on Wi-Fi, those that lost theirs follow it. HarmonyOS doesn't tell Wi-Fi from mobile data. */
export function queueInterrupted(): void {
  if (isHarmony() ? !root.isConnectNetwork : !root.isWifiNetwork) return
  for (const [key, { paused }] of ownEntries())
    if (paused === 'network') store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting })
}

function stop(run: Run): void {
  run.isStopped = true
  run.transfer?.abort()
}

/** Settles when nothing writes to the file any more: on HarmonyOS only once it is whole. */
export const pauseDownload: Actions['pauseDownload'] = async ({ key }) => {
  const run = runs.get(key)
  store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting, paused: 'member' })
  if (run) stop(run)
  await run?.ended
}

function pauseAll(paused: 'member' | 'network'): void {
  for (const [key, entry] of ownEntries())
    if (!entry.paused) store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting, paused })
  runs.forEach(stop)
}
export const pauseAllDownload = async (): Promise<void> => pauseAll('member')

export const resumeDownload: Actions['resumeDownload'] = async ({ key }) => {
  store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting })
  queueInterrupted()
  runDownload(key)
}

watch(
  () => [root.isWifiNetwork, root.isConnectNetwork],
  ([wifi, connected], [hadWifi, wasConnected]) => {
    if ((hadWifi && !wifi) || (wasConnected && !connected)) pauseAll('network')
  },
  { flush: 'sync' },
)

watch(
  () => transferState.running,
  (isRunning) => {
    store.SET_LOADER_DL_STATUS(isRunning)
    // A file outside the list may have held the next one back.
    if (!isRunning) autoStartNextTask()
  },
  { flush: 'sync' },
)

onSessionChange(() => runs.forEach(stop))
