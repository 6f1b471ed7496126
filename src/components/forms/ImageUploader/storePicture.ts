import { dispatch } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { isIOS } from '@/common/platform/platform'
import { getModuleCoverUrlNotCDN, isCloudFileOpen } from '@/common/settings/addresses'
import type { UploadedFile } from '@/contracts/media'
import { decipher, readPickAnswer } from '../UploadFiles/pickAnswer'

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

export async function uploadPicture(file: File): Promise<StoredPicture> {
  const stored = await storeFile(file)
  return withAddress(stored, stored.path)
}

/** Some containers never tell how an upload ended. */
const PATIENCE = 60_000

/** The container lets the member pick a photo and uploads it by itself; nothing when they leave the picker. */
export function pickPhoto(): Promise<StoredPicture | undefined> {
  return new Promise((resolve, reject) => {
    let lowerMask = () => undefined as void
    const fail = () => {
      lowerMask()
      reject(new Error('the phone did not store the picture'))
    }
    const onAnswer = (raw: unknown) => {
      const answer = readPickAnswer(raw, isIOS)
      if (answer.kind === 'started')
        return void masked(
          () =>
            new Promise<void>((end) => {
              lowerMask()
              lowerMask = end
              setTimeout(end, PATIENCE)
            }),
        )
      if (answer.kind === 'failed' || answer.kind === 'tooBig') return fail()
      if (answer.kind === 'nothing') {
        lowerMask()
        return resolve(undefined)
      }
      if (answer.kind !== 'uploaded') return undefined
      lowerMask()
      const [file] = answer.files
      const path = known(file?.thumbnailPath) || file?.path
      return file && path ? resolve(withAddress(file, path)) : fail()
    }
    dispatch('startPlugin', 'openMedia', {
      androidParams: [{ type: 'photo', num: 1, url: '' }],
      androidSuc: onAnswer,
      androidFailed: fail,
      iosParams: [{ type: 'photo', canSelNum: 1, url: '', mode: 'single', requiredTransform: true }],
      iosSuc: onAnswer,
      iosFailed: fail,
    }).catch(fail)
  })
}
