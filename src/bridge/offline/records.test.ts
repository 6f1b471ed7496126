/*
 * Runs the offline records against real SQLite and a simulated IndexedDB, through the same
 * functions that the app calls. Each test signs in a new member, whose id and name select a
 * separate database, so nothing has to be cleared between tests. The first test must stay first,
 * because it relies on SQLite not having been loaded yet.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import { createTables, getDBSource } from './database'
import { addOffcsStudy, deleteOffcsInfo, listOffcs, selectOffcsInfo } from './offcs'
import { deleteOffksAll, insertOffksInfo, selectOffksInfo, updateOffksInfo } from './offks'

/**
 * Counts loads of the SQLite binary; the mock's factory runs when that module is first imported.
 */
const loaded = vi.hoisted(() => ({ count: 0 }))
vi.mock('sql.js/dist/sql-wasm-browser.wasm?url', () => {
  loaded.count++
  // Under Node the engine reads the binary from a file path instead of a bundled address.
  return { default: 'node_modules/sql.js/dist/sql-wasm-browser.wasm' }
})

let last = 0
const signIn = (id: string) => {
  root.global.currentUser = { id, name: `name ${id}` }
}
/**
 * The location equals the seconds, so a test can tell which call wrote it last.
 */
const study = (id: string, userId: string, studyTime: number) =>
  addOffcsStudy({
    id,
    courseId: 'c',
    resourceId: 'r',
    userId,
    lessonLocation: studyTime,
    resourceTotalTime: 200,
    studyTime,
  })
beforeEach(() => signIn(`m${++last}`))
const me = () => root.global.currentUser!.id

test('nothing is loaded to find that nothing is there', async () => {
  // Neither making tables nor reading may load the engine while the member has no stored database.
  await createTables()
  expect(await selectOffcsInfo({ id: 's' }, me())).toBeUndefined()
  expect(loaded.count).toBe(0)
})

test('each member has records of their own, also in one run', async () => {
  const first = me()
  await study('s', first, 30)
  signIn('other')
  // Both members use record id "s", which is unique within a table, so this works only with
  // separate databases.
  await study('s', 'other', 7)
  expect(await listOffcs('other')).toMatchObject([{ id: 's', userId: 'other', studyTime: 7 }])
  signIn(first)
  expect(await selectOffcsInfo({ id: 's' }, first)).toMatchObject({
    studyTime: 30,
    courseId: 'c',
    lessonLocation: 30,
    resourceTotalTime: 200,
  })
  delete root.global.currentUser
  expect(getDBSource()).toBeUndefined()
})

test('what was accepted is taken off, and what was studied since stays', async () => {
  await study('s', me(), 30)
  await study('s', me(), 10)
  // 30 and 10 add up to 40; taking off the accepted 30 leaves 10, and the log is cleared for the
  // next report.
  await deleteOffcsInfo({ id: 's', studyTime: 30 }, me())
  expect(await listOffcs(me())).toMatchObject([{ studyTime: 10, logId: null }])
  // The remainder reaches 0, which deletes the record.
  await deleteOffcsInfo({ id: 's', studyTime: 10 }, me())
  expect(await listOffcs(me())).toEqual([])
})

test('knowledge records begin with nothing studied and are written over by the caller', async () => {
  // The 9 is ignored, since a new record starts at '0'.
  await insertOffksInfo({ id: 'k', studyTime: 9 }, me())
  await updateOffksInfo({ id: 'k', lessonLocation: 12, studyTime: 40 }, me())
  // A second insert must not touch the 12 and 40 just written.
  await insertOffksInfo({ id: 'k' }, me())
  expect(await selectOffksInfo({ id: 'k' }, me())).toMatchObject({
    lessonLocation: 12,
    resourceTotalTime: '0',
    studyTime: 40,
  })
  // Fields left out of an update are written as '0'; they don't keep their stored value.
  await updateOffksInfo({ id: 'k' }, me())
  expect(await selectOffksInfo({ id: 'k' }, me())).toMatchObject({ lessonLocation: '0', studyTime: '0' })
  await deleteOffksAll()
  expect(await selectOffksInfo({ id: 'k' }, me())).toBeUndefined()
})
