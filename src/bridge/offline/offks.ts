import { executeSql, inDatabase, rowsOf } from './database'

/** Study of a knowledge file without a network. Only the phone keeps it. */
export interface OffksRecord {
  id: string
  resourceId?: string
  /** Second or page where the member stopped. */
  lessonLocation?: string | number
  resourceTotalTime?: string | number
  studyTime?: string | number
}
type Key = Pick<OffksRecord, 'id'>

const FIND = 'SELECT * FROM offks WHERE id = ? AND userId = ?'

export const selectOffksInfo = async ({ id }: Key, memberId: string): Promise<OffksRecord | undefined> =>
  (await executeSql<OffksRecord>(FIND, [id, memberId]))?.[0]

/** An existing record stays as it is. */
export async function insertOffksInfo(
  { id, resourceId = '', lessonLocation = '0', resourceTotalTime = '0' }: OffksRecord,
  memberId: string,
): Promise<void> {
  await inDatabase(
    (db) => {
      if (rowsOf(db, FIND, [id, memberId]).length) return
      db.run('INSERT INTO offks VALUES (?, ?, ?, ?, ?, ?)', [
        id,
        resourceId,
        memberId,
        lessonLocation,
        resourceTotalTime,
        '0',
      ])
    },
    { makes: true },
  )
}

/** `studyTime` takes the place of the stored one. */
export async function updateOffksInfo(
  { id, lessonLocation = '0', resourceTotalTime = '0', studyTime = '0' }: OffksRecord,
  memberId: string,
): Promise<void> {
  await executeSql(
    'UPDATE offks SET lessonLocation = ?, resourceTotalTime = ?, studyTime = ? WHERE id = ? AND userId = ?',
    [lessonLocation, resourceTotalTime, studyTime, id, memberId],
  )
}

export const deleteOffksInfo = async ({ id }: Key, memberId: string): Promise<void> =>
  void (await executeSql('DELETE FROM offks WHERE id = ? AND userId = ?', [id, memberId]))

// No page needs these yet.

export const deleteOffksAll = async (): Promise<void> => void (await executeSql('DELETE FROM offks'))
