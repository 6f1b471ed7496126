import type { Database } from 'sql.js'
import { now } from '@/common/clock'
import type { OffcsRecord } from '@/contracts/downloads'
import { executeSql, inDatabase, rowsOf } from './database'

const WHERE = 'WHERE id = ? AND userId = ?'

/** Who sends which record, and under which study log. A sender that never came back is forgotten after a while. */
const senders = new Map<string, { logId: string; since: number }>()
const PATIENCE = 5 * 60_000
const senderOf = (key: string) => {
  const sender = senders.get(key)
  return sender && Date.now() - sender.since < PATIENCE ? sender : undefined
}
const keyOf = (id: string, memberId: string) => `${memberId} ${id}`

export const isBeingSent = (id: string, memberId: string): boolean => Boolean(senderOf(keyOf(id, memberId)))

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

export async function selectOffcsInfo(
  { id, logId }: { id: string; logId?: string },
  memberId: string,
): Promise<OffcsRecord | undefined> {
  const find = (db: Database) => rowsOf<OffcsRecord>(db, `SELECT * FROM offcs ${WHERE}`, [id, memberId])[0]
  if (!logId) return inDatabase(find)
  const key = keyOf(id, memberId)
  if (senderOf(key)) return undefined
  const sender = { logId, since: Date.now() }
  senders.set(key, sender)
  let record: OffcsRecord | undefined
  try {
    record = await inDatabase((db) => {
      // A try whose answer got lost may have counted: only under the same log does the server see that it is the same time.
      db.run(`UPDATE offcs SET logId = ? ${WHERE} AND logId IS NULL AND studyTime > 0`, [logId, id, memberId])
      return find(db)
    })
  } finally {
    if (record?.studyTime) sender.logId = record.logId!
    else senders.delete(key)
  }
  return record
}

/** Only the log that was accepted takes time off, so a second answer for the same time changes nothing. */
export async function deleteOffcsInfo(
  { id, studyTime, logId }: { id: string; studyTime: number; logId?: string },
  memberId: string,
): Promise<void> {
  const key = keyOf(id, memberId)
  const sender = senders.get(key)
  senders.delete(key)
  if (!sender || !(studyTime || logId !== undefined)) return
  await inDatabase((db) => {
    const args = [id, memberId, sender.logId]
    if (studyTime) {
      // What was studied since goes under a log of its own.
      db.run(`UPDATE offcs SET studyTime = studyTime - ?, logId = NULL ${WHERE} AND logId = ?`, [studyTime, ...args])
      db.run(`DELETE FROM offcs ${WHERE} AND studyTime <= 0`, [id, memberId])
    } else {
      db.run(`UPDATE offcs SET logId = ? ${WHERE} AND logId = ?`, [logId || null, ...args])
    }
  })
}
