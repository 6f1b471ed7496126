/**
 * The simulated phone: what a native container puts on the page, played with what a browser can do.
 * The local site adds this script before the app's own when the address holds `?phone=android|ios|harmony`.
 * Tests and people drive it through `window.phone`.
 */
import type { Container } from '@/bridge/container'
import { calls, kind, model, type NetworkType, raise, showAgent } from './device'
import { listFiles, readFile, removeFile, writeFile } from './files'
import { handlers, turn } from './handlers'
import { liveMessage } from './live'
import { installNetwork, networkType, setNetwork } from './network'
import { exec, pageObjects } from './objects'
import { callPage, isReading } from './pages'
import { type Chosen, prepare } from './picker'
import { playerState, press } from './player'
import { openNotification, plugins } from './plugins'
import { becomeReady, whenReady } from './ready'
import { state } from './state'
import { showSwitch } from './switch'
import { speed } from './transfer'

const addressOf = async (path: string) => URL.createObjectURL(await readFile(path))

const container: Container = { exec, device: model, handlers, addressOf, ...(kind !== 'harmony' && { plugins }) }

function leave(): void {
  if (isReading()) callPage('docPauseCallBack')
  raise('pause')
}
function comeBack(): void {
  raise('resume')
  if (isReading()) callPage('docResumeCallBack')
  if (state.isWatchingReturns) callPage('getSwitchTimes')
}

/** A link that opens the app: "id=5&type=2" in the way of each phone. It is read when the app comes to the front. */
function launch(link: Record<string, string>): void {
  state.launch = kind === 'android' ? JSON.stringify(link) : `learnapp://open?${new URLSearchParams(link)}`
  if (kind === 'android') window.shareStart = 1
}

const STARTED_BY = 'phone_started_by'
interface Start {
  link?: Record<string, string>
  message?: unknown
}
function start(by: Start): void {
  sessionStorage.setItem(STARTED_BY, JSON.stringify(by))
  location.reload()
}
function readStart(): void {
  const { link, message } = JSON.parse(sessionStorage.getItem(STARTED_BY) ?? '{}') as Start
  sessionStorage.removeItem(STARTED_BY)
  if (link) launch(link)
  // Handed over once, and at once.
  if (message) whenReady(() => openNotification(message))
}

const phone = {
  kind,
  /** What the app asked for: {name, args}, oldest first. */
  calls,
  /** Clipboard, album, shares, permissions … : read or set. */
  state,
  /** Wi-Fi, mobile or none; without an argument it tells. */
  network: (type?: NetworkType): NetworkType => {
    if (type) setNetwork(type)
    return networkType()
  },
  /** Bytes a second for downloads. */
  speed: (limit: number) => {
    speed.limit = limit
  },
  /** Answers the next picker. */
  pick: (...files: Chosen[]) => prepare(files),
  /** What the next scan reads; an empty text cancels it. */
  scan: (text: string) => void state.scans.push(text),
  /** What the next speech recognition hears. */
  say: (text: string) => void state.spoken.push(text),
  launch,
  /** The same for an app that doesn't run: the link, or a tapped notification, starts it. */
  startBy: (link: Record<string, string>) => start({ link }),
  notifyToStart: (message: unknown) => start({ message }),
  background: leave,
  foreground: comeBack,
  rotate: turn,
  /** Any other event of the container: name, fields, detail. */
  raise,
  /** The member taps a notification. */
  notify: openNotification,
  /** The native video player: its state, its buttons. */
  player: playerState,
  press,
  liveMessage,
  files: {
    list: listFiles,
    read: readFile,
    remove: removeFile,
    write: (path: string, text: string) => writeFile(path, new TextEncoder().encode(text), 0),
  },
}
export type Phone = typeof phone
declare global {
  interface Window {
    phone: Phone
  }
}

showAgent()
installNetwork()
readStart()
Object.assign(window, pageObjects(), { mrlContainer: container, phone, Wechat: { Type: { WEBPAGE: 7 } } })
becomeReady()
showSwitch()
