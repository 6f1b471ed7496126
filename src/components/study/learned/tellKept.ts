import { memberId } from '@/common/identity/memberId'
import { bus } from '@/common/bus'
import { onSessionChange } from '@/common/identity/forget'
import { codeOf, isRefused } from '@/common/request/failure'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { learnedIntervals, parseStretches } from '@/components/study/rules/watched'
import type { VideoProgressAnswer } from '@/contracts/studyProgress'
import { dropKept, inHand, justLeft, keptKeys, keyOf, type KeptTime, readKept, settleKept, writeKept } from './keptTime'
import { dropOpening, openingKeys, readOpening } from './keptOpening'
import { commitKept, commitOpening, openOwnLog, placeNow } from './learned.api'
import { showFinished } from './showFinished'

const PAUSE = 10_000
const LONGEST_PAUSE = 30 * 60_000
/** Whoever comes back later may have gone on elsewhere meanwhile. */
const OLD = 60_000
const OTHER_DEVICE = 40920

let timer: ReturnType<typeof setTimeout> | undefined
/** Since when something is left each time. A service may break down at the very same entry: it is asked ever more seldom. */
let leftSince = 0
let session = new AbortController()
// Nobody may study in another member's name: what the phone keeps waits until its own member is back.
onSessionChange(() => {
  session.abort()
  session = new AbortController()
  timer = void clearTimeout(timer)
  leftSince = 0
})

/** The member may be back in the section: its bar shows what was told late as well. */
function show({ completedLocation, resourceId }: VideoProgressAnswer): void {
  const { activeSection, activeSectionData } = useStudyStore()
  if (!completedLocation || resourceId !== activeSection) return
  const players = usePlayersStore()
  for (const [start, span] of parseStretches(completedLocation)) players.canvasArray.fill(1, start, start + span + 1)
  players.SET_PREV_COMPLETEDLOCATION(completedLocation)
  bus.emit('drawStudyBar', {
    completedLocation: learnedIntervals(players.canvasArray),
    totalTime: activeSectionData.totalTime ?? 0,
  })
}

/** The phone's clock may have been set back since. */
const ageOf = ({ at }: KeptTime): number => Math.abs(Date.now() - at)

/** Study without a log gets one of its own. Another tab may have been faster: then the new log stays empty. */
async function withLog(key: string, kept: KeptTime, signal: AbortSignal): Promise<[string, KeptTime] | undefined> {
  if (kept.commit.logId) return [key, kept]
  const { id: logId } = await openOwnLog(kept, signal)
  const now = readKept(key)
  if (!now) return undefined
  const moved = { ...now, isLeft: true, commit: { ...now.commit, logId } }
  const place = keyOf(kept.memberId, logId)
  if (!writeKept(place, moved)) return undefined
  dropKept(key)
  return [place, moved]
}

/** Resolves with whether it has to be told again. */
async function tell(key: string, studiesHere: boolean): Promise<boolean> {
  const { signal } = session
  const found = readKept(key)
  if (!found || inHand.has(key) || (found.isElsewhere && !studiesHere)) return false
  // Another tab may still be adding to it, or this one's own commit settles it.
  const isBusy = justLeft.has(key) || !(found.commit.logId || found.isLeft)
  if (isBusy && ageOf(found) < PAUSE) return true
  justLeft.delete(key)
  let place = key
  let kept = found
  try {
    const own = await withLog(key, found, signal)
    if (!own) return false
    ;[place, kept] = own
    const { commit } = kept
    if (ageOf(kept) > OLD && commit.lessonLocation !== undefined)
      commit.lessonLocation = Math.max(commit.lessonLocation, await placeNow(kept, signal))
    const answer = await commitKept(kept, signal)
    settleKept(place, commit.studyTime)
    if (signal.aborted) return false
    show(answer ?? {})
    showFinished(answer ?? {}, kept.sectionId)
    return false
  } catch (failure) {
    if (signal.aborted) return false
    console.warn('learned time', failure)
    if (!isRefused(failure)) return true
    if (codeOf(failure) !== OTHER_DEVICE) dropKept(place)
    else return leaveToDevice(place, kept, studiesHere)
    return false
  }
}

/** The log belongs to an earlier sign-in once it is refused although the member studies here: its time goes to a new one. */
function leaveToDevice(key: string, kept: KeptTime, studiesHere: boolean): boolean {
  if (!studiesHere) {
    writeKept(key, { ...kept, isElsewhere: true })
    return false
  }
  const { commit, accepted } = kept
  if (
    writeKept(`${key}-again`, {
      ...kept,
      accepted: 0,
      isLeft: true,
      isElsewhere: undefined,
      commit: { ...commit, logId: '', studyTime: commit.studyTime - accepted },
    })
  )
    dropKept(key)
  return true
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
  const member = memberId()
  if (!member || !useLoginStore().isLogin || !root.isConnectNetwork) return
  timer = void clearTimeout(timer)
  const again = await Promise.all([
    ...keptKeys(member).map((key) => tell(key, studiesHere)),
    ...openingKeys(member).map(tellOpening),
  ])
  leftSince = again.includes(true) ? leftSince || Date.now() : 0
  const pause = Math.min(Math.max(PAUSE, Date.now() - leftSince), LONGEST_PAUSE)
  if (leftSince) timer ??= setTimeout(tellKept, pause)
}

/** Tells what the phone keeps of the member's learned time and no open section looks after. `studiesHere`: a study log was just opened on this device. */
export const tellKept = (studiesHere = false): Promise<void> =>
  (last = last.then(() => tellAll(studiesHere)).catch((error: unknown) => console.warn('learned time', error)))

/** An open section may still hear the answer to its own last commit. */
export function tellSoon(): void {
  clearTimeout(timer)
  timer = setTimeout(tellKept, PAUSE)
}
