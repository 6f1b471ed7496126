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
import { deleteDownloadFile, isOnPhone } from './files'
import { getDBDownloadInfo } from './list'
import { getDownloadPath, isSameFile } from './paths'
import { fetchRest, type Run } from './transfers'

const { doing, waiting, finish } = settings().dl
const store = useDownloadStore()

interface OwnRun extends Run {
  key: string
  section: DownloadSection
  ended: Promise<void>
}
/** By path: nothing else may write there. One at a time, except on HarmonyOS, where several run side by side. */
const runs = new Map<string, OwnRun>()
const isHarmony = () => phoneKind() === 'harmony'
const isTaken = () => !isHarmony() && (runs.size > 0 || transferState.running)

function runOf(key: string): OwnRun | undefined {
  const entry = store.downloadListInfo[key]
  const run = entry && runs.get(getDownloadPath(entry))
  return entry && run?.key === key && isSameFile(run.section, entry) ? run : undefined
}

/** A file may be asked for at several places: all their entries show the one on the phone. */
const entriesOf = (section: DownloadSection) =>
  Object.values(store.downloadListInfo).filter(
    (entry) => getDownloadPath(entry) === getDownloadPath(section) && isSameFile(entry, section),
  )
/** By another entry: where no size is known the file would be loaded anew. */
const isLoaded = async (section: DownloadSection): Promise<boolean> =>
  entriesOf(section).some(({ status }) => status === finish) && (await isOnPhone(section))

async function fetchFile(key: string, section: DownloadSection, run: Run): Promise<void> {
  /** The entry may be gone by now, or stand for another file. */
  const isListed = () => {
    const entry = store.downloadListInfo[key]
    return Boolean(entry && isSameFile(entry, section))
  }
  let isBegun = false
  try {
    const isWhole =
      (await isLoaded(section)) ||
      (await fetchRest(section, run, (progress) => {
        if (!isListed()) return
        // Only now is it sure that the transfer starts.
        if (!isBegun) store.UPDATE_DOWNLOAD_STATUS({ key, status: doing })
        isBegun = true
        store.UPDATE_DOWNLOAD_PROGRESS({ key, ...progress })
      }))
    if (!isWhole) return
    // HarmonyOS goes on after a sign-out, which has emptied the store.
    await getDBDownloadInfo()
    if (!isListed()) return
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

/** HarmonyOS goes on loading what the member has deleted: its file can go only when the transfer has ended. */
async function clearUp(section: DownloadSection): Promise<void> {
  await getDBDownloadInfo()
  if (!entriesOf(section).length) await deleteDownloadFile(section)
}

/** Runs an entry, or leaves it waiting while another transfer runs. */
export function runDownload(key: string): void {
  const section = store.downloadListInfo[key]
  if (!section) return
  const path = getDownloadPath(section)
  if (runs.has(path) || isTaken()) return
  const run: Run = { isStopped: false }
  const ended = fetchFile(key, section, run)
    .then(() => (isHarmony() ? clearUp(section) : undefined))
    .then(() => {
      runs.delete(path)
      autoStartNextTask()
    })
  runs.set(path, Object.assign(run, { key, section, ended }))
}

/** Whoever asks again for what HarmonyOS is loading takes up that transfer. */
export function takeUp(key: string): void {
  const run = isHarmony() ? runOf(key) : undefined
  if (!run) return runDownload(key)
  run.isStopped = false
  store.UPDATE_DOWNLOAD_STATUS({ key, status: doing })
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

/** Settles when nothing writes to the file any more; HarmonyOS goes on. */
export const pauseDownload: Actions['pauseDownload'] = async ({ key }) => {
  const run = runOf(key)
  store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting, paused: 'member' })
  if (run) stop(run)
  if (!isHarmony()) await run?.ended
}

/** Whether a transfer still writes to this file. */
export const isBeingWritten = (file: DownloadSection): boolean => runs.has(getDownloadPath(file))

function pauseAll(paused: 'member' | 'network'): void {
  for (const [key, entry] of ownEntries())
    if (!entry.paused) store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting, paused })
  runs.forEach(stop)
}
export const pauseAllDownload = async (): Promise<void> => pauseAll('member')

export const resumeDownload: Actions['resumeDownload'] = async ({ key }) => {
  store.UPDATE_DOWNLOAD_STATUS({ key, status: waiting })
  queueInterrupted()
  takeUp(key)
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
