export interface ScrollEasing {
  fn?: (part: number) => number
}

const easeOut = (part: number) => 1 - (1 - part) ** 3

/** What pages read of a list and do with it. Positions are 0 at the start and negative from there. */
export class Scroller {
  /** 1 towards the end, -1 back. */
  movingDirectionX = 0
  movingDirectionY = 0
  /** px that a pull holds the content below its place. */
  pulled = 0
  private frame = 0
  private last: { x: number; y: number }

  constructor(readonly wrapper: HTMLElement) {
    this.last = { x: this.x, y: this.y }
  }

  get x(): number {
    return 0 - this.wrapper.scrollLeft
  }
  get y(): number {
    return this.pulled - this.wrapper.scrollTop
  }
  get maxScrollX(): number {
    return this.wrapper.clientWidth - this.wrapper.scrollWidth
  }
  get maxScrollY(): number {
    return this.wrapper.clientHeight - this.wrapper.scrollHeight
  }

  /** Called on each scroll event; false when only `scrollTo` has moved the list. */
  noteMove(): boolean {
    const [x, y] = [this.x, this.y]
    const [wayX, wayY] = [x - this.last.x, y - this.last.y]
    this.last = { x, y }
    this.movingDirectionX = wayX ? -Math.sign(wayX) : this.movingDirectionX
    this.movingDirectionY = wayY ? -Math.sign(wayY) : this.movingDirectionY
    return Boolean(wayX || wayY)
  }

  /** `time` in milliseconds. */
  scrollTo(x: number, y: number, time = 0, easing?: ScrollEasing): Promise<void> {
    this.stop()
    const [fromX, fromY, start] = [this.x, 0 - this.wrapper.scrollTop, performance.now()]
    const go = (part: number) => {
      this.wrapper.scrollLeft = 0 - (fromX + (x - fromX) * part)
      this.wrapper.scrollTop = 0 - (fromY + (y - fromY) * part)
      this.last = { x: this.x, y: this.y }
    }
    if (time <= 0) {
      go(1)
      return Promise.resolve()
    }
    return new Promise((done) => {
      const step = (now: number) => {
        const part = Math.min(1, Math.max(0, now - start) / time)
        go((easing?.fn ?? easeOut)(part))
        if (part < 1) this.frame = requestAnimationFrame(step)
        else done()
      }
      this.frame = requestAnimationFrame(step)
    })
  }

  /** A finger on the list ends a flight. */
  stop(): void {
    cancelAnimationFrame(this.frame)
  }
}
