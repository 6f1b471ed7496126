import { dispatch } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { getModuleCoverUrlNotCDN, isCloudFileOpen } from '@/common/settings/addresses'
import type { UploadedFile } from '@/contracts/media'
import { decipher } from '../UploadFiles/pickAnswer'
import { pickFiles } from './pickFiles'

export interface StoredPicture {
  id: string
  path: string
  /** Where it can be seen. */
  address: string
}

/** iPhones write "<null>" for what is missing. */
const known = (text?: string) => (text && text !== '<null>' ? text : '')

/** The cloud store enciphers its paths, and finds a file only by the store that holds it. */
function readPath(given: string, configId?: string): string {
  if (!isCloudFileOpen()) return given
  const path = decipher(given)
  return configId && !path.includes('configId=') ? `${path}?source=2&configId=${configId}` : path
}

/** The small form of a stored picture, where the phone has made one. */
export const readSmall = ({
  id,
  path,
  thumbnailId,
  thumbnailPath,
  configId,
}: UploadedFile): Omit<StoredPicture, 'address'> => ({
  id: known(thumbnailId) || id,
  path: readPath(known(thumbnailPath) || path, configId),
})

function withAddress({ id, configId }: UploadedFile, given: string): StoredPicture {
  const path = readPath(given, configId)
  const address = getModuleCoverUrlNotCDN(path)
  const query = path.slice(path.indexOf('?'))
  // The address must go on telling which store holds the file.
  return { id, path, address: path.includes('?') && !address.includes(query) ? address + query : address }
}

/** Stores a file that the web view has read, where the company keeps its files. */
export async function storeFile(file: File): Promise<UploadedFile> {
  const form = new FormData()
  form.append('file', file)
  const [stored] =
    (await masked(() => dispatch(isCloudFileOpen() ? 'uploadParseFileAPIForCloud' : 'uploadFileAPI', form))) ?? []
  if (!stored?.path) throw new Error('the picture was not stored')
  return stored
}

/** Any file that a text shows: a picture, a video, a sound. */
export async function uploadPicture(file: File): Promise<StoredPicture> {
  const stored = await storeFile(file)
  return withAddress(stored, stored.path)
}

/** A stored picture by what the phone or the store tells of it; nothing when it has no path. */
export function pictureOf(file?: UploadedFile, isSmall = true): StoredPicture | undefined {
  const path = file && ((isSmall && known(file.thumbnailPath)) || file.path)
  return file && path ? withAddress(file, path) : undefined
}

/** The container lets the member pick a photo and uploads it by itself; never settles when they leave the picker. */
export const pickPhoto = (): Promise<StoredPicture> =>
  new Promise((resolve, reject) => {
    pickFiles(
      [{ type: 'photo', num: 1, url: '' }],
      [{ type: 'photo', canSelNum: 1, url: '', mode: 'single', requiredTransform: true }],
      ([file]) => {
        const picture = pictureOf(file)
        if (picture) resolve(picture)
        else reject(new Error('the phone did not store the picture'))
      },
    ).catch(reject)
  })
