import { UploadVideoWork } from '@/bridge/upload/uploadWork'
import type { UploadedFile } from '@/contracts/media'
import { beginUpload, videoOf } from '../shared/media/videoUploads'

/** A line that says nothing for so long has dropped, whatever the browser believes. */
const SILENCE = 60_000

/** Sends a file of the browser in pieces. After the line broke it begins anew by itself as soon as there is one. */
export function uploadVideo(article: string, file: File): void {
  const localAddress = URL.createObjectURL(file)
  let watch: ReturnType<typeof setTimeout> | undefined
  const listen = () => {
    clearTimeout(watch)
    watch = setTimeout(() => work.cancel(), SILENCE)
  }
  const work = new UploadVideoWork({
    file,
    option: { supportRepeatUpload: true },
    onProgress({ percent, uploadedSize }) {
      listen()
      Object.assign(upload, { percent, uploadSize: Math.min(uploadedSize, file.size) })
    },
    onUploaded({ fileData }) {
      clearTimeout(watch)
      if (fileData) upload.video = videoOf({ ...(fileData as UploadedFile), filename: file.name, size: file.size })
      upload.state = fileData ? 'stored' : 'broken'
    },
  })
  function send(): void {
    if (upload.state === 'stored') return
    upload.state = 'running'
    listen()
    void work.uploadRandomFileKey(15)
  }
  const whenOnline = () => void (upload.state === 'broken' && send())
  const upload = beginUpload(article, {
    totalSize: file.size,
    localAddress,
    sendAgain: send,
    end() {
      clearTimeout(watch)
      window.removeEventListener('online', whenOnline)
      URL.revokeObjectURL(localAddress)
      if (upload.state === 'running') work.cancel()
    },
  })
  window.addEventListener('online', whenOnline)
  send()
}
