/*
 * A small file system for the simulated phone, kept in IndexedDB so that files survive a reload.
 * One store holds a record per file or folder, the other the bytes, keyed by path and offset.
 * Every path given from outside goes through nameOf first, so that different spellings meet the
 * same record. Writing changes both stores in one transaction, and reading joins the pieces again.
 * Entries are thin views that look the file up when asked.
 */
import type { FileEntry } from '@/bridge/container'
import { folders } from './device'

/** Files of the phone, in pieces as they came: a download that breaks off keeps what it has. */
interface FileRecord {
  path: string
  /**
   * The end of the last piece written, which is also the offset where a broken download goes on.
   */
  size: number
  type: string
}

/**
 * The connection is opened on first use and shared: calls that come while it is opening wait for
 * the same promise.
 */
let opening: Promise<IDBDatabase> | undefined
const open = () =>
  (opening ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('simulated-phone', 1)
    request.onupgradeneeded = () => {
      request.result.createObjectStore('files', { keyPath: 'path' })
      request.result.createObjectStore('pieces')
    }
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  }))

const settle = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

async function change(run: (files: IDBObjectStore, pieces: IDBObjectStore) => void): Promise<void> {
  const transaction = (await open()).transaction(['files', 'pieces'], 'readwrite')
  // The requests have to be made right here, without awaiting anything between them: a transaction
  // with nothing left to do commits by itself.
  run(transaction.objectStore('files'), transaction.objectStore('pieces'))
  // Waits for the whole transaction, not for single requests, so a record and its pieces are both
  // stored when the caller goes on.
  await new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = transaction.onerror = () => reject(transaction.error)
  })
}
const store = async (name: 'files' | 'pieces') => (await open()).transaction(name).objectStore(name)

/**
 * Array keys compare part by part, so this range covers every offset of one path and nothing of
 * its neighbours.
 */
const piecesOf = (path: string) => IDBKeyRange.bound([path, 0], [path, Infinity])

/** Android gives its paths URI-encoded, and not always; readers get them without "file:". One file, one name. */
export function nameOf(path: string): string {
  const full = path.replace(/^\/?(?=(storage|var)\/)/, 'file:///')
  try {
    return decodeURI(full)
  } catch {
    // A bare percent sign, as in "100%.pdf", makes decodeURI throw; such a name is kept as it is.
    return full
  }
}
const folderOf = (path: string) => path.slice(0, path.lastIndexOf('/') + 1)
const FOLDER = 'folder'

const recordOf = async (name: string) => settle((await store('files')).get(name) as IDBRequest<FileRecord | undefined>)
export const findFile = (path: string): Promise<FileRecord | undefined> => recordOf(nameOf(path))
export async function listFiles(): Promise<FileRecord[]> {
  const records = await settle((await store('files')).getAll() as IDBRequest<FileRecord[]>)
  return records.filter(({ type }) => type !== FOLDER)
}

/** Writes bytes at the end; from 0 the file begins anew. */
export async function writeFile(path: string, bytes: Uint8Array, at: number, type = ''): Promise<void> {
  const own = nameOf(path)
  await change((files, pieces) => {
    if (!at) pieces.delete(piecesOf(own))
    pieces.put(bytes, [own, at])
    // With 100 bytes at 0 and then 50 at 100, the size is 150.
    files.put({ path: own, size: at + bytes.length, type } satisfies FileRecord)
    // A folder stays when its last file goes.
    files.put({ path: folderOf(own), size: 0, type: FOLDER } satisfies FileRecord)
  })
}

export const removeFile = (path: string): Promise<void> =>
  change((files, pieces) => {
    files.delete(nameOf(path))
    pieces.delete(piecesOf(nameOf(path)))
  })

export async function readFile(path: string): Promise<Blob> {
  const file = await findFile(path)
  if (!file) throw new Error(`no file ${path}`)
  // They come back sorted by key, hence by offset, and need no sorting before they are joined.
  const pieces = await settle(
    (await store('pieces')).getAll(piecesOf(file.path)) as IDBRequest<Uint8Array<ArrayBuffer>[]>,
  )
  return new Blob(pieces, { type: file.type })
}

const entryOf = (path: string, isFile: boolean): FileEntry => ({
  name: path.replace(/\/$/, '').split('/').pop() ?? '',
  isFile,
  path,
  async file() {
    const found = await findFile(path)
    if (!found) throw new Error('NOT_FOUND_ERR')
    return { size: found.size, localURL: found.path }
  },
  async entries() {
    const folder = path.replace(/\/?$/, '/')
    const names = new Map<string, boolean>()
    for (const { path: file } of await listFiles()) {
      if (!file.startsWith(folder)) continue
      const [name, ...below] = file.slice(folder.length).split('/')
      // For the folder "a/", the file "a/b/c.mp4" gives "b" as a folder and "a/d.pdf" gives
      // "d.pdf" as a file. The map names "b" once, however many files lie in it.
      names.set(name!, !below.length)
    }
    return [...names].map(([name, isOwnFile]) => entryOf(folder + name, isOwnFile))
  },
  remove: () => removeFile(path),
})

/** The file or folder behind a local address; rejects when there is none. */
export async function resolveEntry(path: string): Promise<FileEntry> {
  const own = nameOf(path)
  // Folder records end with a slash, so a path with one must not be looked up here, or it would
  // pass for a file.
  if (!own.endsWith('/') && (await recordOf(own))) return entryOf(own, true)
  const folder = own.replace(/\/?$/, '/')
  if (
    Object.values(folders).includes(folder) ||
    (await recordOf(folder)) ||
    (await listFiles()).some(({ path }) => path.startsWith(folder))
  )
    return entryOf(own, false)
  throw new Error('NOT_FOUND_ERR')
}
