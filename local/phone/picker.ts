import type { MediaPickItem, UploadedFile } from '@/contracts/media'
import { type Answer, kind, later, wait } from './device'
import { writeFile } from './files'
import { ask, element } from './sheet'

export interface Chosen {
  name: string
  type: string
  content?: string | Uint8Array | Blob
}
const ACCEPT = { photo: 'image/*', video: 'video/*', file: '' }
const MEGABYTE = 1024 * 1024

/** What a test chose before the picker opened. */
const prepared: File[][] = []
export const prepare = (choice: Chosen[]): void =>
  void prepared.push(
    choice.map(({ name, type, content = 'content' }) => new File([content as BlobPart], name, { type })),
  )

/** Nothing: the member has closed it. */
async function choose(items: MediaPickItem[]): Promise<File[] | undefined> {
  const ready = prepared.shift()
  if (ready) return ready
  const input = element('input', {
    type: 'file',
    multiple: items.some(({ num, canSelNum }) => (num ?? canSelNum ?? 1) > 1),
    accept: items.some(({ type }) => type === 'file') ? '' : items.map(({ type }) => ACCEPT[type]).join(),
  })
  const answer = await ask(items.map(({ type }) => type).join(' · '), ['OK', 'Cancel'], input)
  return answer === 0 && input.files?.length ? [...input.files] : undefined
}

const itemFor = (file: File, items: MediaPickItem[]) =>
  items.find(({ type }) => type !== 'file' && file.type.startsWith(ACCEPT[type].replace('*', ''))) ??
  items.find(({ type }) => type === 'file') ??
  items[0]!

/** The container uploads by itself; the member's cookie goes along. */
export async function upload(file: File, url: string, onProgress?: (percent: number) => void): Promise<UploadedFile[]> {
  const form = new FormData()
  form.append('file', file)
  onProgress?.(0)
  const response = await fetch(url, { method: 'POST', body: form })
  if (!response.ok) throw new Error(`HTTP ${response.status}`)
  onProgress?.(100)
  const records = (await response.json()) as UploadedFile[]
  // iPhones write "<null>" for what is missing.
  const isPicture = file.type.startsWith('image/')
  const none = kind === 'ios' ? '<null>' : undefined
  return records.map((record) => ({
    ...record,
    thumbnailId: record.thumbnailId ?? (isPicture ? record.id : none),
    thumbnailPath: record.thumbnailPath ?? (isPicture ? record.path : none),
  }))
}

/** The picked video stays on the phone, where its cover can be chosen from. */
async function keep(file: File): Promise<string> {
  const path = `file:///storage/emulated/0/DCIM/Camera/${Date.now()}-${file.name}`
  await writeFile(path, new Uint8Array(await file.arrayBuffer()), 0, file.type)
  return path
}

/** Milliseconds from the answer with a video to the one with its cover. */
const COVER = 500

/** A picture out of a video. */
export async function drawFrame(name: string): Promise<File> {
  const canvas = Object.assign(document.createElement('canvas'), { width: 320, height: 180 })
  canvas.getContext('2d')!.fillRect(0, 0, 320, 180)
  const picture = await new Promise<Blob>((resolve) => canvas.toBlob((blob) => resolve(blob!), 'image/jpeg'))
  return new File([picture], name, { type: 'image/jpeg' })
}

/** Pictures are measured in megabytes, videos in bytes. */
const isTooLarge = (file: File, { imgSizeLimit = Infinity, videoMaxSize = Infinity, type }: MediaPickItem) =>
  file.size > (type === 'video' ? videoMaxSize : imgSizeLimit * MEGABYTE)

/** Lets the member pick, uploads, and answers as the phone's kind does: iPhones say nothing of a picker that was only closed. */
export function pickAndUpload(items: MediaPickItem[], success: Answer, failure: Answer): void {
  const isIOS = kind === 'ios'
  const run = async () => {
    const chosen = await choose(items)
    if (!chosen) return isIOS ? undefined : success('-1')
    if (!isIOS && chosen.some((file) => isTooLarge(file, itemFor(file, items)))) return success('3')
    success(isIOS ? '0' : '1')
    const records: UploadedFile[][] = []
    for (const file of chosen) {
      const item = itemFor(file, items)
      const progress = item.videoNeedProgress
        ? (videoProgress: number) => success(JSON.stringify({ videoProgress }))
        : undefined
      const isVideo = file.type.startsWith('video/')
      const originLocalPath = isVideo ? await keep(file) : undefined
      records.push(
        (await upload(file, item.url, progress)).map((record) => ({
          ...record,
          ...(originLocalPath && { originLocalPath }),
          ...(isIOS && isVideo && { uploadReource: 'video' as const }),
        })),
      )
    }
    const all = records.flat()
    success(isIOS ? (all.length === 1 ? all[0] : all) : JSON.stringify(records))
    for (const video of chosen.filter(({ type }) => type.startsWith('video/'))) {
      const { picUrl, url } = itemFor(video, items)
      await wait(COVER)
      const [cover] = await upload(await drawFrame(video.name.replace(/\.\w+$/, '.jpg')), picUrl ?? url)
      success(isIOS ? { ...cover, uploadReource: 'videoCover' } : JSON.stringify([[cover]]))
    }
  }
  later(() =>
    run().catch((error: unknown) =>
      isIOS ? failure(String(error instanceof Error ? error.message : error)) : success('0'),
    ),
  )
}
