/*
 * Renders one template in two ways from the same style records: init builds positioned elements,
 * and draw paints the same areas on a canvas. The owner fills styles first; dragging writes left
 * and top back into it and then draws again. After other changes to styles, updateContainerStyle
 * brings the elements up to date and draw the canvas. Drawing needs no elements, so it also works
 * without init, and its result arrives in canvasObject and through afterCanvasRender.
 */
import { getModuleCoverUrl } from '@/common/settings/addresses'
import type { AreaStyle, CoverArea, CoverOptions } from './cover.types'
import { clampPlace, halfLeading, isShown, lengthOf, wrapText } from './coverText'

function loadPicture(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const picture = new Image()
    // Without CORS a picture from another origin would taint the canvas, and toDataURL would
    // throw. It must be set before src starts the loading.
    picture.crossOrigin = 'anonymous'
    picture.onload = () => resolve(picture)
    // A data address can be very long, so the message takes only its beginning.
    picture.onerror = () => reject(new Error(`${address.slice(0, 80)} did not load`))
    picture.src = address
  })
}
/**
 * Takes the address out of a CSS value: url("a.png") gives a.png, and a value of another form,
 * such as none, gives an empty text.
 */
const inUrl = (text = '') => /^url\(["']?(.*?)["']?\)$/.exec(text)?.[1] ?? ''

/** Makes a picture of a cover template: as elements whose texts can be dragged, and on a canvas. */
export class CoverCanvas {
  /** By area code, and the logo's under "logo". */
  styles: Record<string, AreaStyle> = {}
  /**
   * By area code, with the cover's own element under parentContainer. destroy empties it, and init
   * fills it anew.
   */
  readonly container: Record<string, HTMLElement> = {}
  canvasObject?: HTMLCanvasElement
  private mount?: HTMLElement
  /**
   * Number of the latest drawing, by which an earlier one finds out that it has been overtaken.
   */
  private turn = 0

  constructor(
    private readonly place: string | HTMLElement,
    private readonly options: CoverOptions,
  ) {}

  /**
   * The options must contain such an area: its styles give the size and background of the whole
   * picture.
   */
  private get parent(): CoverArea {
    return this.options.options.find(({ isParent }) => isParent)!
  }
  private get texts(): CoverArea[] {
    return this.options.options.filter(({ isParent, code }) => !isParent && code)
  }
  /**
   * Creates a missing record inside styles, so what a drag writes to it is kept.
   */
  private styleOf = ({ code }: CoverArea): AreaStyle => (this.styles[code] ??= {})

  init(): void {
    // A repeated init replaces the earlier elements instead of adding a second set.
    this.destroy()
    const place = typeof this.place === 'string' ? document.querySelector<HTMLElement>(this.place) : this.place
    if (!place) throw new Error('画布挂载点有误')
    const make = (className: string) => Object.assign(document.createElement('div'), { className })
    this.mount = make('cover-canvas')
    const parentContainer = make('cover-pContainer')
    Object.assign(this.container, { parentContainer })
    for (const area of this.texts) {
      const element = make(`cover-sContainer ${area.className ?? ''}`)
      this.container[area.code] = element
      parentContainer.append(element)
      if (this.options.dragable !== false) this.makeDragable(area, element)
    }
    this.mount.append(parentContainer)
    place.append(this.mount)
    this.updateContainerStyle()
  }
  destroy(): void {
    this.mount?.remove()
    for (const code of Object.keys(this.container)) delete this.container[code]
  }

  updateContainerStyle(): void {
    const { parentContainer } = this.container
    const cover = this.styleOf(this.parent)
    const background = cover[this.parent.backgroundCode ?? '']
    if (parentContainer)
      Object.assign(parentContainer.style, cover, {
        position: 'relative',
        overflow: 'hidden',
        ...(background && { background: `url("${getModuleCoverUrl(background)}") center / 100% 100%` }),
      })
    for (const area of this.texts) {
      const style = this.styleOf(area)
      const element = this.container[area.code]
      if (!element) continue
      // The fixed fields follow the template's and win over them. touchAction keeps the browser
      // from taking a touch drag for scrolling, which would end the drag.
      Object.assign(element.style, style, {
        position: 'absolute',
        textShadow: area.showShadow ? `0 2px 4px ${style.color}` : 'none',
        cursor: this.options.dragable === false ? 'auto' : 'all-scroll',
        display: isShown(area, style) ? 'block' : 'none',
        touchAction: 'none',
      })
      // The label appears on the element only; drawText ignores it, so an area without text leaves
      // nothing in the picture.
      element.textContent = style[area.titleCode ?? ''] || area.label || ''
    }
  }

  private makeDragable(area: CoverArea, element: HTMLElement): void {
    const { dragX, dragY, dragSurplusPercent, change } = this.options
    element.addEventListener('pointerdown', (down) => {
      down.stopPropagation()
      // With the capture, moves keep arriving when the pointer leaves the element, and its loss
      // marks the end of the drag, cancelled ones included.
      element.setPointerCapture(down.pointerId)
      // Each move adds the whole distance from this start: from left 40, a pointer going from 100
      // to 130 gives 70, before clamping.
      const start = { left: element.offsetLeft, top: element.offsetTop }
      const style = this.styleOf(area)
      const cover = this.container.parentContainer!
      const move = (event: PointerEvent) => {
        const to = (place: number, size: number, whole: number) =>
          `${clampPlace(place, size, whole, dragSurplusPercent)}px`
        if (dragX !== false)
          style.left = to(start.left + event.clientX - down.clientX, element.offsetWidth, cover.offsetWidth)
        if (dragY !== false)
          style.top = to(start.top + event.clientY - down.clientY, element.offsetHeight, cover.offsetHeight)
        Object.assign(element.style, { left: style.left, top: style.top })
      }
      // Without removing move, the next drag would run it twice. The drawing isn't awaited, so
      // change may be called before the new canvas is there.
      const end = () => {
        element.removeEventListener('pointermove', move)
        void this.draw()
        change?.({ areaCode: area.code, top: element.style.top, left: element.style.left })
      }
      element.addEventListener('pointermove', move)
      element.addEventListener('lostpointercapture', end, { once: true })
    })
  }

  /** Settles when the canvas is finished; of several drawings at once only the last one counts. */
  async draw(): Promise<void> {
    if (this.options.drawable === false) return
    const turn = ++this.turn
    let canvas: HTMLCanvasElement | undefined
    try {
      canvas = await this.paint()
    } catch (error) {
      // A failed picture doesn't reject draw: canvas stays undefined, and if this is still the
      // latest drawing that replaces the earlier result.
      console.warn('cover', error)
    }
    // Pictures load at different speeds, so drawing 1 may finish after drawing 2; it then finds
    // turn at 2 and leaves without calling afterCanvasRender.
    if (turn !== this.turn) return
    this.canvasObject = canvas
    this.options.afterCanvasRender?.(canvas)
  }

  private async paint(): Promise<HTMLCanvasElement> {
    const cover = this.styleOf(this.parent)
    const { ratio = 1 } = this.options
    const [width, height] = [lengthOf(cover.width), lengthOf(cover.height)]
    const canvas = Object.assign(document.createElement('canvas'), { width: width * ratio, height: height * ratio })
    const context = canvas.getContext('2d')!
    // A width of 320 at ratio 2 makes 640 pixels, while everything below still reckons in the
    // template's 320.
    context.scale(ratio, ratio)
    const background = cover[this.parent.backgroundCode ?? '']
    // Awaited before any text is drawn, because later drawing covers earlier.
    if (background) context.drawImage(await loadPicture(getModuleCoverUrl(background)), 0, 0, width, height)
    else {
      context.fillStyle = cover.backgroundColor ?? ''
      context.fillRect(0, 0, width, height)
    }
    for (const area of this.texts) this.drawText(area, context)
    const { logo } = this.styles
    if (logo?.switchStatus === '1' && inUrl(logo['background-image'])) await this.drawLogo(logo, context)
    return canvas
  }

  /** As high as the template says, and as wide as the picture then is. */
  async drawLogo(logo: AreaStyle, context: CanvasRenderingContext2D): Promise<void> {
    const address = inUrl(logo['background-image'])
    const isOwn = address.startsWith('data:image/png')
    const picture = await loadPicture(isOwn ? address : getModuleCoverUrl(address))
    const height = Math.trunc(lengthOf(logo.height))
    // A PNG data address keeps the width in its style; for others it follows from the proportions
    // and is stored: 300 by 100 at height 40 gives 120px.
    if (!isOwn) logo.width = `${Math.round((picture.naturalWidth / picture.naturalHeight) * height)}px`
    const at = (field: string) => Math.trunc(lengthOf(logo[field]))
    context.drawImage(picture, at('left'), at('top'), at('width'), height)
  }

  private drawText(area: CoverArea, context: CanvasRenderingContext2D): void {
    const style = this.styleOf(area)
    if (!isShown(area, style)) return
    const { fontStyle = 'normal', fontVariant = 'normal', fontWeight = 'normal', fontSize = '12px' } = style
    const { fontFamily = 'sans-serif', textAlign = 'left', color = '' } = style
    context.font = [fontStyle, fontVariant, fontWeight, fontSize, fontFamily].join(' ')
    context.fillStyle = color
    // The context is shared by the areas, so without the second case a shadow would carry over to
    // the next text.
    Object.assign(
      context,
      area.showShadow
        ? { shadowColor: color, shadowOffsetY: 2, shadowBlur: 4 }
        : { shadowColor: 'transparent', shadowOffsetY: 0, shadowBlur: 0 },
    )
    context.textAlign = textAlign as CanvasTextAlign
    context.textBaseline = 'bottom'
    const width = lengthOf(style.width)
    const size = lengthOf(fontSize)
    const leading = halfLeading(style.lineHeight, size)
    // fillText takes x as the left, middle or right of the line, depending on textAlign: left 44
    // and width 232 centred give 44 + 1 + 116 = 161.
    const x = lengthOf(style.left) + 1 + ({ right: width, center: width / 2 }[textAlign] ?? 0)
    // With a bottom baseline y lies under the letters. Top 24, size 26 and line height 1.4 give a
    // leading of 5.2, so the first line stands at 56.2 and the next 36.4 lower.
    let y = lengthOf(style.top) + size + leading + 1
    // Measures with the font set above, so that assignment has to come first.
    for (const line of wrapText(style[area.titleCode ?? ''] ?? '', width, (text) => context.measureText(text).width)) {
      context.fillText(line, x, y)
      y += size + 2 * leading
    }
  }
}
