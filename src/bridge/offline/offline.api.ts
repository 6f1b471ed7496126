/*
 * Reports study done without a network: openStudyLog creates a log and returns its id, and
 * sendOfflineStudy sends the seconds under the log id in the record. Both take a signal that can
 * abort the request.
 */
import { servicePath } from '@/common/api/paths'
import { accessWay } from '@/common/platform/container'
import { http } from '@/common/request/http'
import type { OffcsRecord } from '@/contracts/downloads'
import type { DocProgressCommit, VideoProgressCommit } from '@/contracts/studyProgress'

const logPath = (path = '') => servicePath(`course-study/study-log${path}`)

/** A study log of its own: that of the course page goes on meanwhile. */
export async function openStudyLog({ id, createTime }: OffcsRecord, signal: AbortSignal): Promise<string> {
  // The record's own createTime is sent, so the log can carry the time of the study, not of the
  // report.
  const log = await http.post<{ id: string }>(logPath(), { sectionId: id, createTime }, { signal })
  return log.id
}

/** Documents have no length. */
export function sendOfflineStudy(
  { logId = '', studyTime, lessonLocation, resourceTotalTime }: OffcsRecord,
  signal: AbortSignal,
): Promise<unknown> {
  const common = { encrypt: true, logId, accessWay: accessWay(), studyTime } as const
  // "200" gives 200 and goes out as video progress; 0, null or text that is no number is falsy and
  // goes out as document progress, without a location.
  const length = Number(resourceTotalTime)
  return length
    ? http.post(
        logPath('/video-progress'),
        { ...common, lessonLocation: Number(lessonLocation), resourceTotalTime: length } satisfies VideoProgressCommit,
        { signal },
      )
    : http.post(logPath('/doc-progress'), common satisfies DocProgressCommit, { signal })
}
