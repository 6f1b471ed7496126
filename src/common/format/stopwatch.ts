import { twoDigits } from './time'

export interface StopwatchCount {
  hour: number
  minute: number
  second: number
}

/** One interval serves all stopwatches: creating one stops whichever runs. */
let running: ReturnType<typeof setInterval> | undefined

function stopRunning(): void {
  clearInterval(running)
  running = undefined
}

// No page needs these yet.

/** Counts seconds upwards; `onTick` gets the count as markup and as a record. Stop it when the page is left. */
export class NSTimer {
  private count: StopwatchCount

  constructor(
    private onTick?: (text: string, count: StopwatchCount) => void,
    from: Partial<StopwatchCount> = {},
  ) {
    stopRunning()
    this.count = { hour: from.hour ?? 0, minute: from.minute ?? 0, second: from.second ?? 0 }
  }

  start(): void {
    stopRunning()
    running = setInterval(() => this.tick(), 1000)
  }

  stop(): void {
    stopRunning()
  }

  /** Stops, and goes on from the same count at the next start. */
  Reset(): void {
    stopRunning()
  }

  private tick(): void {
    const { hour, minute, second } = this.count
    const seconds = hour * 3600 + minute * 60 + second + 1
    this.count = { hour: Math.floor(seconds / 3600), minute: Math.floor(seconds / 60) % 60, second: seconds % 60 }
    this.onTick?.([this.count.hour, this.count.minute, this.count.second].map(twoDigits).join('<small>:</small>'), {
      ...this.count,
    })
  }
}
