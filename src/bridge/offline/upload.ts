import { until } from '@vueuse/core'
import { quietly } from '@/common/quietly'
import { codeOf, isRefused } from '@/common/request/failure'
import type { HttpFailure } from '@/common/request/http.types'
import { root } from '@/common/root'
import { onSessionChange } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { OffcsRecord } from '@/contracts/downloads'
import { memberId } from '@/common/identity/memberId'
import { deleteOffcsInfo, keepLog, listOffcs } from './offcs'
import { openStudyLog, sendOfflineStudy } from './offline.api'

/** After these refusals the count begins anew, in the log that the answer names. */
const NEW_LOG = [40909, 40910, 40913]

/** A try whose answer got lost may have counted: only under the same log does the service see that it is the same time. */
async function sendRecord(record: OffcsRecord, signal: AbortSignal): Promise<void> {
  const logId = record.logId || (await openStudyLog(record, signal))
  await keepLog(record, logId)
  try {
    await sendOfflineStudy({ ...record, logId }, signal)
  } catch (failure) {
    const { body } = failure as HttpFailure
    if (NEW_LOG.includes(codeOf(failure)))
      await keepLog(record, body.studyTempLogId ? String(body.studyTempLogId) : null)
    throw failure
  }
  await deleteOffcsInfo(record, record.userId)
}

/** On a train a phone believes that it has a network, and servers have bad hours. */
const TRY_AGAIN = 60_000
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
      // One that is refused keeps its time for the next round and holds up no other.
      await sendRecord(record, session.signal).catch((failure: Partial<HttpFailure>) => {
        console.warn('offline study', record.id, failure)
        isUnheard ||= !isRefused(failure)
      })
    }
    if (isUnheard) trying = setTimeout(sendWhenOnline, TRY_AGAIN)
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
