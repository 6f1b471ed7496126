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

/** The cloud store enciphers its paths, and finds a file only by the store that holds it. */
function readStored({ id, configId }: UploadedFile, given: string): StoredPicture {
  let path = given
  if (isCloudFileOpen()) {
    path = decipher(given)
    if (configId && !path.includes('configId=')) path += `?source=2&configId=${configId}`
  }
  const address = getModuleCoverUrlNotCDN(path)
  const query = path.slice(path.indexOf('?'))
  // The address must go on telling which store holds the file.
  return { id, path, address: path.includes('?') && !address.includes(query) ? address + query : address }
}

/** Stores a picture that the web view has read. */
export async function uploadPicture(file: File): Promise<StoredPicture> {
  const form = new FormData()
  form.append('file', file)
  const [stored] = (await masked(() => dispatch(isCloudFileOpen() ? 'uploadParseFileAPIForCloud' : 'uploadFileAPI', form))) ?? []
  if (!stored?.path) throw new Error('the picture was not stored')
  return readStored(stored, stored.path)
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
      if (answer.kind === 'started') return void masked(() => new Promise<void>((end) => {
        lowerMask()
        lowerMask = end
        setTimeout(end, PATIENCE)
      }))
      if (answer.kind === 'failed' || answer.kind === 'tooBig') return fail()
      if (answer.kind === 'nothing') {
        lowerMask()
        return resolve(undefined)
      }
      if (answer.kind !== 'uploaded') return undefined
      lowerMask()
      const [file] = answer.files
      // iPhones write "<null>" for what is missing.
      const path = file?.thumbnailPath && file.thumbnailPath !== '<null>' ? file.thumbnailPath : file?.path
      return file && path ? resolve(readStored(file, path)) : fail()
    }
    dispatch('startPlugin', 'openMedia', {
      androidParams: [{ type: 'photo', num: 1, url: '' }], androidSuc: onAnswer, androidFailed: fail,
      iosParams: [{ type: 'photo', canSelNum: 1, url: '', mode: 'single', requiredTransform: true }], iosSuc: onAnswer, iosFailed: fail,
    }).catch(fail)
  })
}
