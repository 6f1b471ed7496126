/**
 * Fills an element with slanted watermark tiles laid over a container. The given options go over
 * the defaults, the container's place and height set the area, and rows of two tiles are added
 * until the next would reach its end. The tiles are built apart and then replace the old ones in
 * one step.
 */
export interface TileOptions {
  /** Element that receives the tiles. */
  id: string
  text1: string
  /** Address of a picture for every tile. */
  img: string
  /**
   * Share of the tile's width: 0.3 of 187 px makes a picture about 56 px wide.
   */
  imgScale: number
  start_x: number
  start_y: number
  space_x: number
  space_y: number
  width: number
  height: number
  fontSize: number
  color: string
  alpha: number
  /**
   * Degrees, turned counterclockwise.
   */
  rotate: number
  /**
   * Pixels added to every tile's left edge, the same for all.
   */
  random: number
  /** An item whose sub-entries make the covered height longer; `isSub`: they are folded. */
  itemId?: string
  isSub?: boolean
}

const defaults: TileOptions = {
  id: '',
  text1: '',
  img: '',
  imgScale: 0.3,
  start_x: 0,
  start_y: 0,
  space_x: 20,
  space_y: 130,
  width: 187,
  height: 116,
  fontSize: 14,
  color: '#aaa',
  alpha: 0.4,
  rotate: 45,
  random: 20,
}
const COLUMNS = 2

/**
 * At least as high as the body. With a height of 800, a body of 600 and two entries of 50 it gives
 * 900, or 300 when isSub is set; without entries isSub changes nothing.
 */
function heightOf(container: HTMLElement, { itemId, isSub }: TileOptions): number {
  const screenHeight = document.body.clientHeight
  const height = Math.max(container.scrollHeight, screenHeight)
  const item = itemId ? document.querySelector(`[data-item-id="${CSS.escape(itemId)}"]`) : null
  const entries = [...(item?.querySelectorAll<HTMLElement>(isSub ? '.has-subs' : '.sub-item') ?? [])]
  if (!entries.length) return height
  return height + entries.reduce((sum, { offsetHeight }) => sum + offsetHeight, 0) - (isSub ? screenHeight : 0)
}

/**
 * Adds up the offsets through all offset parents, without taking off how far anything is scrolled.
 */
function placeOf(element: HTMLElement): [x: number, y: number] {
  let [x, y] = [0, 0]
  for (let at: HTMLElement | null = element; at; at = at.offsetParent as HTMLElement | null) {
    x += at.offsetLeft
    y += at.offsetTop
  }
  return [x, y]
}

function makeTile(
  left: number,
  top: number,
  { text1, img, imgScale, width, height, fontSize, color, alpha, rotate }: TileOptions,
): HTMLElement {
  const tile = Object.assign(document.createElement('div'), { className: 'watermark-item' })
  // Without pointerEvents none the tiles would catch the clicks meant for the content below. The
  // picture's address is quoted, so spaces and quotes in it don't break the style.
  Object.assign(tile.style, {
    position: 'absolute',
    left: `${left}px`,
    top: `${top}px`,
    width: `${width}px`,
    height: `${height}px`,
    zIndex: '1000',
    pointerEvents: 'none',
    fontSize: `${fontSize}px`,
    color,
    textAlign: 'center',
    opacity: String(alpha),
    transform: `rotate(-${rotate}deg)`,
    webkitTransform: `rotate(-${rotate}deg)`,
    ...(img && { background: `url(${JSON.stringify(img)}) left bottom / ${imgScale * 100}% no-repeat content-box` }),
  })
  // Set as text, so markup in it is shown and not run.
  tile.append(Object.assign(document.createElement('div'), { textContent: text1 }))
  return tile
}

/** Covers a scrolling container, its hidden part too, with slanted tiles. */
export function drawWatermarkTiles(container: HTMLElement | null | undefined, given: Partial<TileOptions>): void {
  // With a picture, -120 replaces even a start_y that the caller gave.
  const options = { ...defaults, ...given, ...(given.img && { start_y: -120 }) }
  const target = document.getElementById(options.id)
  if (!container || !target) return
  const { start_x, start_y, space_x, space_y, width, height, random } = options
  const [x, y] = placeOf(container)
  const end = y + heightOf(container, options)
  const tiles = document.createElement('div')
  // From y = 50 and a height of 800 the end is 850. Rows step by 116 + 130 = 246 to 50, 296 and
  // 542; the next, at 788, would reach 904 and is left out.
  for (let top = y + start_y; end > top + height; top += height + space_y) {
    for (let column = 0; column < COLUMNS; column++)
      tiles.append(makeTile(x + start_x + column * (width + space_x) + random, top, options))
  }
  target.replaceChildren(tiles)
}
