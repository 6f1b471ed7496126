import { getModuleCoverUrlNotCDN } from '@/common/settings/addresses'

/** Sharp enough for a node of 80 pixels; the rings are shares of half of it. */
const SIDE = 292

/** The member's picture in a white ring on a dark disc, as a data address. */
export async function drawPortrait(path?: string | null): Promise<string> {
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  picture.src = getModuleCoverUrlNotCDN(path, 'user')
  await picture.decode()
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = SIDE
  const pen = canvas.getContext('2d')!
  const half = SIDE / 2
  const circle = (share: number) => {
    pen.beginPath()
    pen.arc(half, half, half * share, 0, 2 * Math.PI)
  }
  for (const [share, colour] of [
    [1, 'rgba(28, 35, 49, 1)'],
    [0.815, 'rgba(255, 255, 255, 1)'],
  ] as const) {
    circle(share)
    pen.fillStyle = colour
    pen.fill()
  }
  circle(0.753)
  pen.clip()
  pen.drawImage(picture, 0, 0, SIDE, SIDE)
  return canvas.toDataURL('image/png')
}
