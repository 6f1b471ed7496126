import { useSystemStore } from '@/common/stores/system/system.store'

/** How far the page is scrolled when the header turns solid. */
const STICKY = -130

interface Played extends HTMLMediaElement { player?: { play: () => unknown; pause: () => unknown } }

const quietly = (act?: () => unknown) => void Promise.resolve().then(act).catch((error: unknown) => console.debug('player', error))

export function useHomeScroll() {
  function scroll({ y }: { y: number }) {
    const isSticky = y < STICKY
    if (isSticky !== useSystemStore().homeSticky) useSystemStore().SET_HOME_STICKY(isSticky)
  }
  /** The first medium that stands wholly on the screen plays by itself; with none there, all pause. */
  function scrollEnd() {
    const players = [...document.querySelectorAll<Played>('video, audio')].filter(({ player }) => player)
    const seen = players.find((medium) => {
      const box = medium.parentElement?.getBoundingClientRect()
      return box && box.height > 0 && box.top >= 100 && box.bottom <= window.innerHeight
    })
    if (!seen) players.forEach(({ player }) => quietly(() => player?.pause()))
    // Sound that nobody asked for is refused by the web view; who plays with sound keeps it.
    else if (seen.paused) quietly(() => { seen.muted = true; return seen.player?.play() })
  }
  return { scroll, scrollEnd }
}
