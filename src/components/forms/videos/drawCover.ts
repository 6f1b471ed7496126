const WIDEST = 720
const PATIENCE = 8000

/** A picture out of the first second of a video, or none if the browser can't play it. */
export async function drawCover(file: File): Promise<File | undefined> {
  const video = document.createElement('video')
  const address = URL.createObjectURL(file)
  try {
    const isReady = await new Promise<boolean>((resolve) => {
      setTimeout(() => resolve(false), PATIENCE)
      video.onerror = () => resolve(false)
      video.onseeked = () => resolve(true)
      // iPhones load no more than this by themselves.
      video.onloadedmetadata = () => (video.currentTime = Math.min(1, video.duration / 2 || 0))
      Object.assign(video, { muted: true, playsInline: true, preload: 'auto', src: address })
    })
    const scale = Math.min(1, WIDEST / video.videoWidth)
    if (!isReady || !video.videoWidth) return undefined
    const canvas = Object.assign(document.createElement('canvas'), {
      width: Math.round(video.videoWidth * scale),
      height: Math.round(video.videoHeight * scale),
    })
    canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height)
    const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.85))
    return picture ? new File([picture], 'cover.jpg', { type: 'image/jpeg' }) : undefined
  } finally {
    video.removeAttribute('src')
    URL.revokeObjectURL(address)
  }
}
