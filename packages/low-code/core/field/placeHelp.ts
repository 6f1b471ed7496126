interface Box {
  left: number
  right: number
  top: number
  bottom: number
}
interface Size {
  width: number
  height: number
}

/** On which side of its icon a help text has room, and how it stands there: "bottom", "bottom-end", "right-start". */
export function placeHelp({ left, right, top, bottom }: Box, { width: w, height: h }: Size, screen: Size): string {
  const { width: W, height: H } = screen
  const along = (before: number, after: number, size: number) =>
    before >= size / 2 && after >= size / 2 ? '' : before < size / 2 ? '-start' : '-end'
  const across = () => along(left, W - right, w)
  const upright = () => along(top, H - bottom, h)
  if (H - bottom >= h) return `bottom${across()}`
  if (W - right > w && H - bottom >= w / 2) return `right${upright()}`
  if (left > w && H - bottom >= w / 2) return `left${upright()}`
  return `top${across()}`
}

const GAP = 8

/** Where the upper left corner of the text then stands. */
export function helpCorner(placement: string, { left, right, top, bottom }: Box, { width, height }: Size) {
  const [side, align] = placement.split('-')
  const from = (start: number, end: number, size: number) =>
    align === 'start' ? start : align === 'end' ? end - size : (start + end - size) / 2
  if (side === 'bottom') return { left: from(left, right, width), top: bottom + GAP }
  if (side === 'top') return { left: from(left, right, width), top: top - height - GAP }
  const at = from(top, bottom, height)
  return side === 'right' ? { left: right + GAP, top: at } : { left: left - width - GAP, top: at }
}
