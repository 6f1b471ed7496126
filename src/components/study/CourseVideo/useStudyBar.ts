import { onUnmounted } from 'vue'
import { bus } from '@/common/bus'
import { useStudyStore } from '@/common/stores/study/study.store'
import { learnedIntervals } from '@/components/study/rules/watched'
import { redrawStep } from '../learned/watchedStretches'

const HEIGHT = 8

interface Host {
  /** What the player draws its controls in; in the page only the web player does. */
  box: () => HTMLElement | null
  watched: () => number[]
  totalTime: () => number
  isFullscreen: () => boolean
  drawn: (stretches: string) => void
}

/** When the course page's study bar is drawn, and where it lies: over the progress bar of the web player while that is shown. */
export function useStudyBar({ box, watched, totalTime, isFullscreen, drawn }: Host) {
  let last = Date.now()
  let hasControls = false
  let placing: ReturnType<typeof setTimeout> | undefined
  const bar = () => document.querySelector<HTMLElement>('#study-bar')
  // Not before: the player still turns upright as it goes, and would draw its stretches under the next one.
  onUnmounted(() => {
    clearTimeout(placing)
    bar()?.removeAttribute('style')
  })
  const progress = () => box()?.querySelector<HTMLElement>('.prism-progress')

  /** Right over the line of the progress bar, so that the stretches lie where they are in the video. */
  function place(): void {
    const own = bar()
    const line = (
      progress()?.querySelector('.prism-progress-played')?.parentElement ?? progress()
    )?.getBoundingClientRect()
    // A picture that was turned by the page has its line upright.
    if (!own || !line || line.height > line.width) return
    const around = own.offsetParent?.getBoundingClientRect()
    Object.assign(own.style, {
      top: `${line.top - (around?.top ?? 0) - HEIGHT}px`,
      left: `${line.left - (around?.left ?? 0)}px`,
      width: `${line.width}px`,
      opacity: '0.3',
      zIndex: isFullscreen() ? 'var(--layer-player)' : 'var(--layer-sticky)',
    })
  }
  function draw(length: number): void {
    const stretches = learnedIntervals(watched())
    bus.emit('drawStudyBar', { completedLocation: stretches, totalTime: length })
    drawn(JSON.stringify(stretches))
  }
  function later(delay: number, run: () => void): void {
    clearTimeout(placing)
    placing = setTimeout(run, delay)
  }

  /** With the controls it comes over the video, without them it goes back to its own place, which a full screen covers. */
  function settle(): void {
    if (hasControls) place()
    else if (!isFullscreen()) bar()?.removeAttribute('style')
    draw(useStudyStore().activeSectionData.totalTime ?? 0)
  }

  return {
    progress,
    /** At most once in so many seconds, by the length of the medium. */
    follow(): void {
      if (Date.now() - last < redrawStep(totalTime()) * 1000) return
      last = Date.now()
      draw(totalTime())
    },
    toggle(isShown: boolean): void {
      hasControls = isShown
      later(100, settle)
    },
    /** The picture changes its size: the bar waits until that is done. */
    turn(): void {
      bar()?.style.setProperty('opacity', '0')
      later(300, () => {
        bus.emit('clearRect')
        settle()
      })
    },
  }
}
