export interface Frame {
  x: number
  y: number
  width: number
  height: number
}
/** "16:9" and the like; nothing is free. */
export const RATIOS = ['1:1', '3:2', '4:3', '16:9'] as const

export function ratioOf(text: string | undefined): number {
  const [width = 0, height = 0] = (text ?? '').split(':').map(Number)
  return width > 0 && height > 0 ? width / height : NaN
}

/** Where a picture stands: it is drawn around its middle, which the last two numbers of its matrix move. */
export const pictureFrame = (width: number, height: number, [a = 1, , , d = 1, e = 0, f = 0]: number[]): Frame => ({
  x: width / 2 + e - (width * a) / 2,
  y: height / 2 + f - (height * d) / 2,
  width: width * a,
  height: height * d,
})

/** Half a pixel is what rounding makes. */
export const holds = (outer: Frame, inner: Frame): boolean =>
  inner.x >= outer.x - 1 &&
  inner.y >= outer.y - 1 &&
  inner.x + inner.width <= outer.x + outer.width + 1 &&
  inner.y + inner.height <= outer.y + outer.height + 1

/** The biggest frame of that shape in the middle of another one. */
export function frameIn(outer: Frame, ratio: number): Frame {
  const width = Number.isNaN(ratio) ? outer.width : Math.min(outer.width, outer.height * ratio)
  const height = Number.isNaN(ratio) ? outer.height : width / ratio
  return { x: outer.x + (outer.width - width) / 2, y: outer.y + (outer.height - height) / 2, width, height }
}

/** The same frame, moved until it stands within the other. */
export function moveInto(outer: Frame, { x, y, width, height }: Frame): Frame {
  const clamp = (at: number, from: number, to: number) => Math.max(from, Math.min(at, to))
  return {
    x: clamp(x, outer.x, outer.x + outer.width - width),
    y: clamp(y, outer.y, outer.y + outer.height - height),
    width,
    height,
  }
}
