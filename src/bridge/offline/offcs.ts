import { now } from '@/common/clock'
import type { OffcsRecord } from '@/contracts/downloads'
import { executeSql, inDatabase } from './database'

const WHERE = 'WHERE id = ? AND userId = ?'

/** Adds seconds studied without a network, and remembers where the member stopped. */
export async function addOffcsStudy({
  id,
  courseId,
  resourceId,
  userId,
  lessonLocation,
  resourceTotalTime,
  studyTime,
}: Omit<OffcsRecord, 'createTime' | 'logId'>): Promise<void> {
  await executeSql(
    `INSERT INTO offcs VALUES (?, ?, ?, ?, ?, ?, ?, ?, NULL) ON CONFLICT (id) DO UPDATE SET
    lessonLocation = excluded.lessonLocation, resourceTotalTime = excluded.resourceTotalTime, studyTime = studyTime + excluded.studyTime`,
    [id, courseId, resourceId, userId, lessonLocation, resourceTotalTime, studyTime, now()],
    { makes: true },
  )
}

export const listOffcs = async (memberId: string): Promise<OffcsRecord[]> =>
  (await executeSql<OffcsRecord>('SELECT * FROM offcs WHERE userId = ? AND studyTime > 0', [memberId])) ?? []

export const selectOffcsInfo = async (
  { id }: Pick<OffcsRecord, 'id'>,
  memberId: string,
): Promise<OffcsRecord | undefined> =>
  (await executeSql<OffcsRecord>(`SELECT * FROM offcs ${WHERE}`, [id, memberId]))?.[0]

/** The record is sent under this log from now on. */
export const keepLog = async ({ id, userId }: OffcsRecord, logId: string | null): Promise<void> =>
  void (await executeSql(`UPDATE offcs SET logId = ? ${WHERE}`, [logId, id, userId]))

/** Takes off the seconds that were accepted; at 0 the record goes. What was studied since goes under a log of its own. */
export const deleteOffcsInfo = async (
  { id, studyTime }: Pick<OffcsRecord, 'id' | 'studyTime'>,
  memberId: string,
): Promise<void> =>
  inDatabase((db) => {
    db.run(`UPDATE offcs SET studyTime = studyTime - ?, logId = NULL ${WHERE}`, [studyTime, id, memberId])
    db.run(`DELETE FROM offcs ${WHERE} AND studyTime <= 0`, [id, memberId])
  })
