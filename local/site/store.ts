import type { SentFile } from './body'
import type { Company } from './company'
import { makeId } from './ids'
import { describe, makePictures, makePortraits, readMedia, type StoredFile, typeOf } from './media'
import { type GuestCall, refuse } from './types'

/** The company's file store: what came with it, and what members upload. */
function makeStore({ files, members }: Company) {
  const records = new Map<string, StoredFile>(
    [...Object.values(files), ...makePictures(), ...makePortraits(members)].map((file) => [file.id, file]),
  )
  const uploaded = new Map<string, Buffer>()
  return {
    /** Parts of files that travel in pieces, by file key. */
    parts: new Map<string, Buffer[]>(),
    /** Ids of the files that came with a key. */
    keys: new Map<string, string>(),
    records,
    add(filename: string, bytes: Buffer, contentType = typeOf(filename)): StoredFile {
      const id = makeId('file', records.size)
      const picture = contentType.startsWith('image/')
      const path = `default/M00/upload/${id}${/\.\w+$/.exec(filename)?.[0] ?? ''}`
      const file = describe(id, filename, path, bytes.length, {
        contentType,
        ...(picture && { thumbPath: path, thumbnailPath: path }),
      })
      records.set(id, file)
      uploaded.set(path, bytes)
      return file
    },
    bytesOf: ({ path }: StoredFile): Buffer => uploaded.get(path) ?? readMedia(path, members) ?? Buffer.alloc(0),
  }
}
export type Store = ReturnType<typeof makeStore>
export const storeOf = (call: Pick<GuestCall, 'state'>): Store => call.state('files', makeStore)

/** Ids in field values may carry their scope behind "_". */
export function fileOf(call: Pick<GuestCall, 'state'>, id: string | undefined): StoredFile {
  return storeOf(call).records.get(String(id).split('_')[0]) ?? refuse(404, `no stored file ${id}`, 404)
}
export const filesOf = (call: Pick<GuestCall, 'state'>, ids: unknown): StoredFile[] =>
  (Array.isArray(ids) ? ids : String(ids ?? '').split(',')).flatMap(
    (id) => storeOf(call).records.get(String(id).split('_')[0]) ?? [],
  )

interface UploadForm {
  file?: SentFile
  fileName?: string
  contentType?: string
  fileKey?: string
  flag?: string
  fileOrder?: string
}

/** One request of an upload: a whole file, or a piece of it; the last piece gives the stored file. */
export function takeUpload(call: GuestCall): StoredFile | undefined {
  const { file, fileName, contentType, fileKey = '', flag = '2', fileOrder = '1' } = (call.body ?? {}) as UploadForm
  if (!file) refuse(10001, 'no file was sent')
  const store = storeOf(call)
  let bytes = file.bytes
  if (flag !== '2') {
    const parts = store.parts.get(fileKey) ?? []
    parts[Number(fileOrder) - 1] = bytes
    store.parts.set(fileKey, parts)
    if (flag !== '1') return undefined
    if (parts.length !== Number(fileOrder) || parts.includes(undefined as never))
      refuse(10002, 'a piece of the file is missing')
    store.parts.delete(fileKey)
    bytes = Buffer.concat(parts)
  }
  const stored = store.add(fileName || file.name, bytes, contentType || file.type || undefined)
  if (fileKey) store.keys.set(fileKey, stored.id)
  return stored
}

/** Pictures sent as text: a data address, or its Base64 part alone. */
export function takePicture(call: GuestCall, image: unknown): StoredFile {
  const [, type = 'image/png', data] =
    /^(?:data:([\w/+.-]+);base64,)?([A-Za-z0-9+/=\s]+)$/.exec(String(image ?? '')) ?? []
  if (!data) refuse(10003, 'not a picture')
  return storeOf(call).add(`picture.${type.split('/')[1].replace('jpeg', 'jpg')}`, Buffer.from(data, 'base64'), type)
}
