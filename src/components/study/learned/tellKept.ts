import { memberId } from '@/common/identity/memberId'
import { bus } from '@/common/bus'
import { onSessionChange } from '@/common/identity/forget'
import { codeOf, isRefused } from '@/common/request/failure'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { dropKept, inHand, keptKeys, type KeptTime, readKept, settleKept, writeKept } from './keptTime'
import { dropOpening, openingKeys, readOpening } from './keptOpening'
import { commitKept, commitOpening, openOwnLog } from './learned.api'
import { showFinished } from './showFinished'

const PAUSE = 10_000
const OTHER_DEVICE = 40920

let timer: ReturnType<typeof setTimeout> | undefined
let session = new AbortController()
// Nobody may study in another member's name: what the phone keeps waits until its own member is back.
onSessionChange(() => {
  session.abort()
  session = new AbortController()
  timer = void clearTimeout(timer)
})

/** The phone's clock may have been set back since. */
const ageOf = ({ at }: KeptTime): number => Math.abs(Date.now() - at)

/** Study without a log gets one of its own. */
async function withLog(key: string, kept: KeptTime, signal: AbortSignal): Promise<KeptTime> {
  if (kept.commit.logId) return kept
  const { id: logId } = await openOwnLog(kept, signal)
  const logged = { ...kept, commit: { ...kept.commit, logId } }
  writeKept(key, logged)
  return logged
}

/** The member studies on another device, which has ended this log: what it lacks waits for the next one here. */
const heldBack = ({ commit, accepted, ...kept }: KeptTime): KeptTime => ({
  ...kept,
  accepted: 0,
  isElsewhere: true,
  commit: { ...commit, logId: '', studyTime: commit.studyTime - accepted },
})

/** Resolves with whether it has to be told again. */
async function tell(key: string, studiesHere: boolean): Promise<boolean> {
  const { signal } = session
  let kept = readKept(key)
  if (!kept || inHand.has(key) || (kept.isElsewhere && !studiesHere)) return false
  // Another tab may still be adding to it, or the section's own last commit settles it.
  if (ageOf(kept) < PAUSE) return true
  try {
    kept = await withLog(key, kept, signal)
    const answer = await commitKept(kept, signal)
    settleKept(key, kept.commit.studyTime)
    if (!signal.aborted) showFinished(answer ?? {}, kept.sectionId)
    return false
  } catch (failure) {
    if (signal.aborted) return false
    console.warn('learned time', failure)
    if (!isRefused(failure)) return true
    if (codeOf(failure) === OTHER_DEVICE) writeKept(key, heldBack(kept))
    else dropKept(key)
    return false
  }
}

declare module '@/common/bus' {
  interface BusEvents {
    /** The service has learned late that a link or a live room of a subject was opened: later chapters may be open now. */
    openedSectionTold: []
  }
}

/** Resolves with whether it has to be told again. */
async function tellOpening(key: string): Promise<boolean> {
  const { signal } = session
  const opening = readOpening(key)
  if (!opening) return false
  try {
    await commitOpening(opening, signal)
    dropOpening(key)
    bus.emit('openedSectionTold')
  } catch (failure) {
    if (signal.aborted) return false
    console.warn('opened section', failure)
    if (!isRefused(failure)) return true
    dropOpening(key)
  }
  return false
}

let last: Promise<void> = Promise.resolve()
async function tellAll(studiesHere: boolean): Promise<void> {
  timer = void clearTimeout(timer)
  const member = memberId()
  if (!member || !useLoginStore().isLogin || !root.isConnectNetwork) return
  const again = await Promise.all([
    ...keptKeys(member).map((key) => tell(key, studiesHere)),
    ...openingKeys(member).map(tellOpening),
  ])
  if (again.includes(true)) tellSoon()
}
/** Tells what the phone keeps of the member's learned time and no open section looks after. `studiesHere`: a study log was just opened on this device. */
export const tellKept = (studiesHere = false): Promise<void> =>
  (last = last.then(() => tellAll(studiesHere)).catch((error: unknown) => console.warn('learned time', error)))
/** An open section may still hear the answer to its own last commit. */
export const tellSoon = (): void => void (timer ??= setTimeout(tellKept, PAUSE))
