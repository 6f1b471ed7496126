import { reactive } from 'vue'
import { bus } from '@/common/bus'
import { onSessionChange } from '@/common/identity/forget'
import { pictureOf } from '@/components/forms/ImageUploader/storePicture'
import type { UploadedFile } from '@/contracts/media'
import type { ArticleVideo, StoredPicture } from '../knowledgeOperation.store'

/** A video on its way to the store. */
export interface VideoUpload {
  state: 'running' | 'broken' | 'stored'
  percent: number
  uploadSize: number
  totalSize: number
  /** Once it is stored. */
  video?: ArticleVideo
  /** Phones send one along. */
  cover?: StoredPicture
  /** Where the chosen file plays on this phone; the phone's own picker tells none. */
  localAddress: string
  /** Its article knows of it. */
  isTaken?: boolean
  /** The phone's own picker can't. */
  sendAgain?: () => void
  end: () => void
}

/** By article. They go on while the editor is closed, and wait there for the article that they belong to. */
const uploads = reactive(new Map<string, VideoUpload>())
export const uploadOf = (article: string): VideoUpload | undefined => uploads.get(article)
export function dropUpload(article: string): void {
  uploads.get(article)?.end()
  uploads.delete(article)
}
onSessionChange(() => [...uploads.keys()].forEach(dropUpload))

/** Whatever was on its way for this article ends. */
export function beginUpload(article: string, own: Partial<VideoUpload>): VideoUpload {
  dropUpload(article)
  uploads.set(article, {
    state: 'running',
    percent: 0,
    uploadSize: 0,
    totalSize: 0,
    localAddress: '',
    end: () => undefined,
    ...own,
  })
  return uploads.get(article)!
}

export function videoOf(file: UploadedFile): ArticleVideo {
  const { id, path } = pictureOf(file, false)!
  const { filename, size, configId, originLocalPath } = file
  return { id, path, filename, size: Number(size) || 0, configId, originLocalPath }
}

/** A cover may come after its video; later ones belong to something else. */
const COVER = 10_000

/** The phone uploads by itself and tells everybody how far it is: call this when it has begun. */
export function followPhone(article: string): void {
  const isOurs = () => upload.state === 'running'
  const ends = [
    bus.on('upload-video', ({ videoProgress }) => {
      if (isOurs()) upload.percent = Math.min(100, Number(videoProgress) || 0)
    }),
    bus.on('upload-video-success', (file) => {
      if (!isOurs()) return
      Object.assign(upload, { video: videoOf(file), state: 'stored' })
      setTimeout(upload.end, COVER)
    }),
    bus.on('upload-img-success', (file) => void (file && (upload.cover ??= pictureOf(file)))),
    bus.on('upload-fail', () => void (isOurs() && (upload.state = 'broken'))),
  ]
  const upload = beginUpload(article, { end: () => ends.forEach((end) => end()) })
}
