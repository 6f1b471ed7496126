import { saveFile } from '@/common/platform/saveFile'

/** Hands a picture to the browser's own share sheet, or saves it where there is none. */
export async function savePicture(canvas: HTMLCanvasElement, name: string): Promise<void> {
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve))
  if (!blob) throw new Error('the picture is too big')
  const file = new File([blob], name, { type: blob.type })
  if (typeof navigator.canShare === 'function' && navigator.canShare({ files: [file] })) {
    try {
      return await navigator.share({ files: [file] })
    } catch (refusal) {
      if ((refusal as Error).name === 'AbortError') return // The member has changed their mind.
      console.warn('share', refusal)
    }
  }
  saveFile(file, name)
}
