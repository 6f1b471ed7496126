/*
 * Paints question texts in rows on a canvas, shifts them left frame by frame, and shows a hover
 * card for the one under the pointer. Calls such as play and showBarrage set a flag and ask for a
 * frame through wake; run paints it and asks for the next only while unpaused, visible and holding
 * items. Painting and pointing share the items' coordinates, so a hit matches what was last drawn.
 * It starts paused, and runStop ends the painting for good.
 */
import type { BarrageQuestion } from './guide.api'

interface MovingItem {
  id: number
  text: string
  /** Top left corner, in CSS pixels of the canvas. */
  x: number
  y: number
  width: number
  height: number
  track: number
  question: BarrageQuestion
}
interface BarrageOptions {
  el: HTMLCanvasElement
  /** Comes up at a question that is pointed at. */
  hoverEl: HTMLElement
  /** Its taps and pointer moves are watched. */
  parentEl: HTMLElement
  setHoverText: (text: string, question: BarrageQuestion) => void
  fontSize?: number
  trackHeight?: number
  trackPadding?: number
  /** Pixels a frame. */
  speed?: number
  barrageList?: BarrageQuestion[]
}

const HEIGHT = 32
/**
 * An item is dropped once its right end is more than 10 pixels left of the canvas: one 100 wide
 * goes when x falls below -110.
 */
const GONE = -10
const CARD_STAYS = 2000

/** Questions that move over a video from right to left. It draws only while something moves. */
export class BarrageCanvas {
  private readonly context: CanvasRenderingContext2D | null
  private readonly size = { width: 0, height: 0 }
  private readonly resizing = new ResizeObserver(() => this.fit())
  private items: MovingItem[] = []
  private count = 0
  private frame = 0
  private isHidden = false
  private isPaused = true
  private isStopped = false
  private hiding: ReturnType<typeof setTimeout> | undefined
  private readonly options: Required<Omit<BarrageOptions, 'barrageList'>>

  constructor({ barrageList = [], ...options }: BarrageOptions) {
    this.options = { fontSize: 16, trackHeight: 40, trackPadding: 0, speed: 2, ...options }
    const { el, hoverEl, parentEl } = this.options
    this.context = el.getContext('2d')
    // Must come before addBarrageList, which takes the number of tracks and the starting edge from
    // the size.
    this.fit()
    this.resizing.observe(el)
    for (const event of ['pointermove', 'click'] as const) parentEl.addEventListener(event, this.point)
    hoverEl.addEventListener('pointermove', this.keepCard)
    this.addBarrageList(barrageList)
  }

  addBarrageList(list: BarrageQuestion[]): void {
    const { trackHeight, trackPadding, fontSize } = this.options
    const lane = trackHeight + trackPadding
    // With the default lane of 40, a height of 200 gives 5 tracks; a height below one lane, even
    // 0, still gives one.
    const tracks = Math.max(1, Math.floor(this.size.height / lane))
    if (this.context) this.context.font = `${fontSize}px Arial`
    for (const question of list) {
      // Compares only with items still held, so a question that has left the canvas can be added
      // again.
      if (this.items.some((item) => item.question.id === question.id)) continue
      const track = Math.floor(Math.random() * tracks)
      const ends = this.items.filter((item) => item.track === track).map(({ x, width }) => x + width)
      // Starts 0 to 199 pixels behind the rightmost end in its track; as all items move at one
      // speed, those of a track never catch up with each other.
      const x = (ends.length ? Math.max(...ends) : this.size.width) + Math.floor(Math.random() * 200)
      // Measured in the font set above, which must be the one draw uses. The text is centred, so
      // the extra 40 leaves 20 on each side.
      const width = (this.context?.measureText(question.content).width ?? 0) + 40
      this.items.push({
        id: ++this.count,
        text: question.content,
        x,
        y: track * lane,
        width,
        height: HEIGHT,
        track,
        question,
      })
    }
    this.wake()
  }

  play(): void {
    this.isPaused = false
    this.wake()
  }
  pause(): void {
    this.isPaused = true
  }
  hiddenBarrage(): void {
    this.isHidden = true
    this.wake()
  }
  showBarrage(): void {
    this.isHidden = false
    this.wake()
  }
  runStop(): void {
    this.isStopped = true
    cancelAnimationFrame(this.frame)
  }
  destory(): void {
    const { parentEl, hoverEl } = this.options
    clearTimeout(this.hiding)
    this.resizing.disconnect()
    for (const event of ['pointermove', 'click'] as const) parentEl.removeEventListener(event, this.point)
    hoverEl.removeEventListener('pointermove', this.keepCard)
  }

  private fit(): void {
    const { el } = this.options
    const ratio = window.devicePixelRatio || 1
    Object.assign(this.size, { width: el.clientWidth, height: el.clientHeight })
    // Setting the width or height resets the context, so the scale below doesn't pile up over
    // several resizes, and draw has to set its font and colours anew.
    Object.assign(el, { width: el.clientWidth * ratio, height: el.clientHeight * ratio })
    this.context?.scale(ratio, ratio)
    this.wake()
  }
  private wake(): void {
    // A frame already asked for is kept, so several calls in a row still lead to one painting.
    if (!this.isStopped) this.frame ||= requestAnimationFrame(this.run)
  }
  private readonly run = (): void => {
    // Cleared first, or wake would take this frame for a pending one and the movement would end
    // here.
    this.frame = 0
    this.draw()
    if (!this.isPaused && !this.isHidden && this.items.length) this.wake()
  }
  private draw(): void {
    const {
      context,
      size,
      options: { speed, fontSize },
    } = this
    // Wiped before the check for hidden, so hiding leaves an empty canvas while the items keep
    // their places.
    context?.clearRect(0, 0, size.width, size.height)
    if (!context || this.isHidden) return
    this.items = this.items.filter(({ x, width }) => x + width >= GONE)
    Object.assign(context, {
      font: `${fontSize}px Arial`,
      fillStyle: '#FFFFFF',
      textAlign: 'center',
      textBaseline: 'middle',
    })
    for (const item of this.items) {
      if (!this.isPaused) item.x -= speed
      context.fillText(item.text, item.x + item.width / 2, item.y + HEIGHT / 2)
    }
  }

  private readonly point = ({ clientX, clientY }: MouseEvent): void => {
    if (this.isHidden) return
    const { el, hoverEl, setHoverText } = this.options
    const box = el.getBoundingClientRect()
    // In a picture that was turned to fill an upright screen, its own way down leads to the left.
    const isTurned = box.height > box.width
    // With the box's top at 0 and right at 400, a tap at clientX 390, clientY 100 becomes x 100, y
    // 10.
    const x = isTurned ? clientY - box.top : clientX - box.left
    const y = isTurned ? box.right - clientX : clientY - box.top
    for (const item of this.items) {
      if (x < item.x || x > item.x + item.width || y < item.y || y > item.y + item.height) continue
      setHoverText(item.text, item.question)
      Object.assign(hoverEl.style, { left: `${item.x}px`, top: `${item.y}px`, display: '' })
      this.keepCard()
    }
  }
  /**
   * Each move over a question or the card starts the wait again, so the card goes 2 seconds after
   * the last one.
   */
  private readonly keepCard = (): void => {
    clearTimeout(this.hiding)
    this.hiding = setTimeout(() => (this.options.hoverEl.style.display = 'none'), CARD_STAYS)
  }
}
