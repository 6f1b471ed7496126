export interface CodeLook {
  /** Side in CSS pixels. */
  size: number
  bgColor: string
  fgColor: string
  /** Its middle will be covered: more of the code must be spare. */
  hasLogo: boolean
}

const LOGO = 0.2
const CORNER = 5

/** Draws the code in the screen's own pixels: rounded to the page's, small codes would be too uneven to read. */
export async function drawCode(
  canvas: HTMLCanvasElement,
  text: string,
  { size, bgColor, fgColor, hasLogo }: CodeLook,
): Promise<CanvasRenderingContext2D> {
  const { default: generator } = await import('qrcode')
  const { modules } = generator.create(text, { errorCorrectionLevel: hasLogo ? 'Q' : 'M' })
  const scale = Math.ceil(window.devicePixelRatio || 1)
  canvas.width = canvas.height = size * scale
  const context = canvas.getContext('2d')!
  const cell = canvas.width / modules.size
  // Neighbours overlap by up to a pixel, which leaves no seams.
  const side = (at: number) => Math.ceil((at + 1) * cell) - Math.floor(at * cell)
  for (let row = 0; row < modules.size; row++)
    for (let column = 0; column < modules.size; column++) {
      context.fillStyle = modules.get(row, column) ? fgColor : bgColor
      context.fillRect(Math.round(column * cell), Math.round(row * cell), side(column), side(row))
    }
  context.scale(scale, scale)
  return context
}

function loadPicture(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const picture = new Image()
    // Without it the canvas could not be read afterwards.
    picture.crossOrigin = 'anonymous'
    picture.onload = () => resolve(picture)
    picture.onerror = () => reject(new Error(`no picture at ${address}`))
    picture.src = address
  })
}

/** Puts a picture with round corners into the middle. */
export async function drawLogo(context: CanvasRenderingContext2D, address: string, size: number): Promise<void> {
  const picture = await loadPicture(address)
  const side = size * LOGO
  const from = (size - side) / 2
  const to = from + side
  context.save()
  context.beginPath()
  context.moveTo(from + CORNER, from)
  context.arcTo(to, from, to, to, CORNER)
  context.arcTo(to, to, from, to, CORNER)
  context.arcTo(from, to, from, from, CORNER)
  context.arcTo(from, from, to, from, CORNER)
  context.clip()
  context.drawImage(picture, from, from, side, side)
  context.restore()
}
