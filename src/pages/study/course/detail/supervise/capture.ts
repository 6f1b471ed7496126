import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { isIOS } from '@/common/platform/platform'
import { readPickAnswer } from '@/components/forms/UploadFiles/pickAnswer'
import type { MediaPickItem, RecordVideoOption, UploadedFile } from '@/contracts/media'

const QUALITY = 0.7
/** Seconds that the camera gives beyond the shortest length. */
const SPARE = 10

/** The phone sends the cover of a video too, in a message of its own. */
const isPicture = ({ path }: UploadedFile) => /jpe?g|png|gif/i.test(path.slice(path.lastIndexOf('.') + 1))

function itemsFor(
  kind: 'photo' | 'video',
  recordVideoTime: number,
): { android: MediaPickItem[]; ios: MediaPickItem[] } {
  const recordVideoOption: RecordVideoOption =
    kind === 'photo'
      ? { isFrontCamera: true, quality: QUALITY }
      : {
          message: `${t('mrl.202508')}${recordVideoTime}${t('mrl.202507')}`,
          isFrontCamera: true,
          flipCamera: false,
          lowerRecordTimeLimit: recordVideoTime,
          upperRecordTimeLimit: recordVideoTime + SPARE,
        }
  const item = { type: kind, url: '', byCamera: true, recordVideoOption }
  return { android: [{ ...item, num: 1 }], ios: [{ ...item, canSelNum: 1, mode: 'single' }] }
}

/** The phone's camera takes a photo or a video of the member and stores it. An iPhone says nothing when the member only closes the camera. */
export function captureInterface(
  kind: 'photo' | 'video',
  recordVideoTime: number,
  onUpload: (isUploading: boolean) => void,
): Promise<UploadedFile> {
  return new Promise((resolve, reject) => {
    const fail = () => reject(new Error(`the phone gave no ${kind}`))
    const onAnswer = (raw: unknown) => {
      const answer = readPickAnswer(raw, isIOS)
      if (answer.kind === 'started') return onUpload(true)
      if (answer.kind === 'uploaded') {
        const file = answer.files.find((one) => one.path && (kind === 'photo' || !isPicture(one)))
        return file ? resolve(file) : onUpload(false)
      }
      if (['failed', 'nothing', 'tooBig'].includes(answer.kind)) fail()
    }
    const { android, ios } = itemsFor(kind, recordVideoTime)
    dispatch('startPlugin', kind === 'photo' ? 'openMedia' : 'openShortVideo', {
      androidParams: android,
      androidSuc: onAnswer,
      androidFailed: fail,
      iosParams: ios,
      iosSuc: onAnswer,
      iosFailed: fail,
    }).catch(fail)
  })
}

const read = (file: File) =>
  new Promise<HTMLImageElement>((resolve, reject) => {
    const picture = new Image()
    const address = URL.createObjectURL(file)
    const end = (settle: () => void) => () => {
      URL.revokeObjectURL(address)
      settle()
    }
    picture.onload = end(() => resolve(picture))
    picture.onerror = end(() => reject(new Error(`${file.name} is no picture`)))
    picture.src = address
  })

/** Half as wide and half as high. Drawing it again also drops what the camera wrote into it, the place included. */
export async function CompressPicAndRemoveExif(file: File, quality = QUALITY): Promise<File> {
  const picture = await read(file)
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.ceil(picture.naturalWidth / 2),
    height: Math.ceil(picture.naturalHeight / 2),
  })
  canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height)
  const blob = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/jpeg', quality))
  if (!blob) throw new Error(`${file.name} can't be drawn`)
  return new File([blob], file.name, { type: 'image/jpeg', lastModified: Date.now() })
}
