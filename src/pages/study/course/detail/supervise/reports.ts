import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'
import { isRefused } from '@/common/request/failure'
import { type StudyHour, superviseEndStudy, superviseStudyHour } from './supervise.api'
import type { SupervisedProgress } from './supervise.types'

/** What one supervision log has to say. Its `studyTime` is a running total. */
interface Report extends StudyHour {
  memberId: string
  /** As much of it as the service has. */
  told: number
  isOver: boolean
}

/** Written down until the service has it: a page may close at any moment. */
const KEY = 'superviseReports'
type Reports = Record<string, Report | undefined>
const all = (): Reports => readStored<Reports>(KEY, {})
const write = (logId: string, report?: Report): void => void keepStored(KEY, { ...all(), [logId]: report })

/** Takes a newer reading down; a section may count from 0 again while its log stays. */
export function noteStudy(hour: StudyHour, isOver: boolean): void {
  const known = all()[hour.logId]
  write(hour.logId, {
    ...hour,
    memberId: memberId(),
    studyTime: Math.max(hour.studyTime, known?.studyTime ?? 0),
    told: known?.told ?? 0,
    isOver: isOver || Boolean(known?.isOver),
  })
}

interface Listener {
  progress: (progress: SupervisedProgress) => void
  /** The service refuses, or can't be reached. */
  stop: (message?: string) => void
}

const running = new Map<string, Promise<void>>()

/** One request at a time for each log, and its end after the last hour has settled. */
export function tellStudy(logId: string, listener?: Listener): Promise<void> {
  const telling = (running.get(logId) ?? Promise.resolve()).then(() => tell(logId, listener))
  running.set(logId, telling)
  return telling.finally(() => running.get(logId) === telling && running.delete(logId))
}

async function tell(logId: string, listener?: Listener): Promise<void> {
  const report = all()[logId]
  // Another member has signed in since: it waits for its own.
  if (!report || report.memberId !== memberId()) return
  const { memberId: _, told, isOver, ...hour } = report
  const hasMore = hour.studyTime > told
  if (!hasMore && !isOver) return
  try {
    const { returnCode, returnMsg, data } = await (hasMore
      ? superviseStudyHour(hour)
      : superviseEndStudy({ sectionProgressId: hour.sectionProgressId, deviceType: hour.deviceType }))
    if (String(returnCode) !== '0') listener?.stop(returnMsg)
    else if (data) listener?.progress(data)
  } catch (failure) {
    console.warn('supervision', failure)
    listener?.stop()
    // Nobody has said no: it is told when a supervised course is opened again.
    if (!isRefused(failure)) return
  }
  if (!hasMore) return void write(logId)
  const now = all()[logId]
  if (now) write(logId, { ...now, told: hour.studyTime })
  await tell(logId, listener)
}

/** What came before is told before a section is registered, which would otherwise be ended with it. */
export async function tellRest(): Promise<void> {
  const left = Object.entries(all()).filter(([, report]) => report?.memberId === memberId())
  await Promise.all(
    left.map(([logId, report]) => {
      write(logId, { ...report!, isOver: true })
      return tellStudy(logId)
    }),
  )
}
