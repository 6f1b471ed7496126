import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { createStore, get, update } from 'idb-keyval'
import type { Database, SqlJsStatic, SqlValue } from 'sql.js'
import { quietly } from '@/common/quietly'
import { currentMember } from './member'

export const tables = { offcs: 'offcs', offks: 'offks' } as const

const COLUMNS = `
  CREATE TABLE IF NOT EXISTS offcs (id UNIQUE, courseId, resourceId, userId, lessonLocation, resourceTotalTime, studyTime INTEGER, createTime INTEGER, logId);
  CREATE TABLE IF NOT EXISTS offks (id UNIQUE, resourceId, userId, lessonLocation, resourceTotalTime, studyTime);`

const kept = () => createStore('offline-study', 'databases')
let store: ReturnType<typeof kept> | undefined

let engine: Promise<SqlJsStatic> | undefined
const loadEngine = (): Promise<SqlJsStatic> =>
  (engine ??= Promise.all([import('sql.js'), import('sql.js/dist/sql-wasm-browser.wasm?url')])
    .then(([{ default: start }, { default: wasm }]) => start({ locateFile: () => wasm }))
    .catch((error: unknown) => {
      engine = undefined
      throw error
    }))

/** Offline study begins: the phone may end the app a moment after it left the screen, too soon to load SQLite then. */
export const prepareDatabase = (): void => quietly('offline database', loadEngine)

/** Name of the signed-in member's own database. */
export function getDBSource(): string | undefined {
  const { id, name } = currentMember() ?? {}
  return id && name ? bytesToHex(md5(new TextEncoder().encode(id + name))) : undefined
}

const isEmpty = (db: Database) =>
  Object.values(tables).every((table) => !db.exec(`SELECT 1 FROM ${table} LIMIT 1`).length)

/**
 * Runs on the member's database, alone and as a whole: what it changed is on the phone once this resolves.
 * SQLite is heavy: where nothing is stored, only `makes` loads it. Without a member nothing runs.
 */
export async function inDatabase<T>(run: (db: Database) => T, { makes = false } = {}): Promise<T | undefined> {
  const name = getDBSource()
  if (!name) return void console.warn('err:', 'nobody is signed in')
  store ??= kept()
  if (!makes && !(await get(name, store))) return undefined
  const SQL = await loadEngine()
  let answer: T | undefined
  await update<Uint8Array | undefined>(
    name,
    (bytes) => {
      const db = new SQL.Database(bytes)
      try {
        db.exec(COLUMNS)
        answer = run(db)
        return isEmpty(db) ? undefined : db.export()
      } finally {
        db.close()
      }
    },
    store,
  )
  return answer
}

/** Rows as records. */
export function rowsOf<T>(db: Database, sql: string, args: SqlValue[] = []): T[] {
  const [{ columns, values } = { columns: [], values: [] }] = db.exec(sql, args)
  return values.map((row) => Object.fromEntries(columns.map((column, n) => [column, row[n]])) as T)
}

/** One statement with its arguments. */
export const executeSql = <T>(sql: string, args?: SqlValue[], options?: { makes: boolean }): Promise<T[] | undefined> =>
  inDatabase((db) => rowsOf<T>(db, sql, args), options)

/** The tables are made with the first record; here a stored database gets those that it lacks. */
export async function createTables(): Promise<void> {
  if (getDBSource()) await inDatabase(() => undefined)
}
