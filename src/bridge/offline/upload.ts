import { until } from '@vueuse/core'
import { quietly } from '@/common/quietly'
import { codeOf, isRefused } from '@/common/request/failure'
import type { HttpFailure } from '@/common/request/http.types'
import { root } from '@/common/root'
import { onSessionChange } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { OffcsRecord } from '@/contracts/downloads'
import { memberId } from '@/common/identity/memberId'
import { deleteOffcsInfo, isBeingSent, listOffcs, selectOffcsInfo } from './offcs'
import { openStudyLog, sendOfflineStudy } from './offline.api'

/** After these refusals the count begins anew, in the log that the answer names. */
const NEW_LOG = [40909, 40910, 40913]
const newLogOf = (failure: HttpFailure) =>
  NEW_LOG.includes(codeOf(failure)) ? String(failure.body.studyTempLogId ?? '') : undefined

async function sendRecord(record: OffcsRecord, member: string, signal: AbortSignal): Promise<void> {
  const logId = record.logId || (await openStudyLog(record, signal))
  // The course page may have taken it meanwhile.
  const own = await selectOffcsInfo({ id: record.id, logId }, member)
  if (!own?.studyTime) return
  try {
    await sendOfflineStudy(own, signal)
  } catch (failure) {
    await deleteOffcsInfo({ id: own.id, studyTime: 0, logId: newLogOf(failure as HttpFailure) }, member)
    throw failure
  }
  await deleteOffcsInfo({ id: own.id, studyTime: own.studyTime }, member)
}

/** On a train a phone believes that it has a network, and servers have bad hours: who isn't heard tries again, ever more seldom. */
const TRY_AGAIN = 30_000
const LONGEST_WAIT = 30 * 60_000
let patience = TRY_AGAIN
let trying: ReturnType<typeof setTimeout> | undefined

const isMemberKnown = () => useLoginStore().isLogin && Boolean(memberId())

async function sendAll(): Promise<void> {
  const member = memberId()
  // Whoever asked may have signed out while an earlier round ran.
  if (!isMemberKnown()) return
  clearTimeout(trying)
  let isUnheard = false
  const session = new AbortController()
  // What is still to be sent must never go out under the next member.
  const forget = onSessionChange(() => session.abort())
  try {
    for (const record of await listOffcs(member)) {
      if (session.signal.aborted) return
      if (isBeingSent(record.id, member)) continue
      // One that is refused keeps its time for the next round and holds up no other.
      await sendRecord(record, member, session.signal).catch((failure: Partial<HttpFailure>) => {
        console.warn('offline study', record.id, failure)
        isUnheard ||= !isRefused(failure)
      })
    }
    if (isUnheard) trying = setTimeout(sendWhenOnline, patience)
    patience = isUnheard ? Math.min(patience * 2, LONGEST_WAIT) : TRY_AGAIN
  } finally {
    forget()
  }
}

let last: Promise<void> = Promise.resolve()
/** As soon as there is a network and it is known who is here: the home asks before. One after another: a round that runs may have begun before the newest record. */
export async function uploadOfflineInfo(): Promise<void> {
  await until(() => root.isConnectNetwork && isMemberKnown()).toBe(true)
  await (last = last.then(sendAll, sendAll))
}

/** For those who don't wait for it. */
export const sendWhenOnline = (): void => quietly('offline study', uploadOfflineInfo)
