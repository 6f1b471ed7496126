import { onBeforeUnmount } from 'vue'
import { bus } from '@/common/bus'
import { useStudyStore } from '@/common/stores/study/study.store'
import { learnedIntervals } from '@/components/study/rules/watched'
import { redrawStep } from './watchedStretches'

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
  let placing: ReturnType<typeof setTimeout> | undefined
  onBeforeUnmount(() => clearTimeout(placing))

  const bar = () => document.querySelector<HTMLElement>('#study-bar')
  const progress = () => box()?.querySelector<HTMLElement>('.prism-progress')

  function place(): void {
    const own = bar()
    const under = progress()
    if (!own || !under) return
    const top = under.getBoundingClientRect().top - (own.offsetParent?.getBoundingClientRect().top ?? 0) - HEIGHT
    Object.assign(own.style, { width: '100%', top: `${top}px`, opacity: '0.3', zIndex: isFullscreen() ? 'calc(var(--layer-player) + 1)' : 'var(--layer-sticky)' })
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

  return {
    progress,
    /** At most once in so many seconds, by the length of the medium. */
    follow(): void {
      if (Date.now() - last < redrawStep(totalTime()) * 1000) return
      last = Date.now()
      draw(totalTime())
    },
    /** It comes and goes with the controls. */
    toggle: (isShown: boolean) => later(100, () => {
      if (!isShown) return bar()?.removeAttribute('style')
      place()
      draw(useStudyStore().activeSectionData.totalTime ?? 0)
    }),
    /** The picture changes its size: the bar comes back once that is done. */
    turn(): void {
      bar()?.style.setProperty('opacity', '0')
      later(300, () => {
        if (!progress()) return
        place()
        bus.emit('clearRect')
        draw(useStudyStore().activeSectionData.totalTime ?? 0)
      })
    },
  }
}
