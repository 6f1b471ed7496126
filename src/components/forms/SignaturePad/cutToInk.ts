/**
 * Finds the rectangle around the points of a signature and copies that part of the canvas into a
 * PNG. The rectangle is in canvas pixels, starts and ends on whole ones and stays within the
 * canvas.
 */
export interface Ink {
  left: number
  top: number
  width: number
  height: number
}
const MARGIN = 12

/** The part of a canvas that is written on, with a margin; nothing without ink. */
export function inkOf(points: { x: number; y: number }[], canvas: { width: number; height: number }): Ink | undefined {
  // Without points Math.min and Math.max would give infinities.
  if (!points.length) return undefined
  const xs = points.map(({ x }) => x)
  const ys = points.map(({ y }) => y)
  const left = Math.max(0, Math.floor(Math.min(...xs)) - MARGIN)
  const top = Math.max(0, Math.floor(Math.min(...ys)) - MARGIN)
  const right = Math.min(canvas.width, Math.ceil(Math.max(...xs)) + MARGIN)
  const bottom = Math.min(canvas.height, Math.ceil(Math.max(...ys)) + MARGIN)
  // Points wholly outside the canvas leave no area: x = 320 on a width of 300 gives left 308 and
  // right 300.
  return right > left && bottom > top ? { left, top, width: right - left, height: bottom - top } : undefined
}

/** That part as a picture on white. */
export function cutToInk(canvas: HTMLCanvasElement, { left, top, width, height }: Ink): Promise<Blob> {
  const cut = Object.assign(document.createElement('canvas'), { width, height })
  const context = cut.getContext('2d')!
  // Painted first, as a new canvas is transparent and PNG would keep that.
  context.fillStyle = 'white'
  context.fillRect(0, 0, width, height)
  context.drawImage(canvas, left, top, width, height, 0, 0, width, height)
  return new Promise((resolve, reject) =>
    cut.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('no picture of the signature'))), 'image/png'),
  )
}
