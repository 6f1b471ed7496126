import { nextTick, onActivated } from 'vue'
import { quietly } from '@/common/quietly'
import { useSystemStore } from '@/common/stores/system/system.store'
import type { Scroller } from '@/components/lists/ListScroll/Scroller'
import { homeY, STICKY } from '../frame/homeScroll'

interface Played extends HTMLMediaElement {
  player?: { play: () => unknown; pause: () => unknown }
}

/** The header follows the home in front. `id` tells homes apart that share a page: each opens where it was left. */
export function useHomeScroll(id: () => string = () => '') {
  let own = 0
  const places = new Map<string, number>()

  function show(y: number) {
    own = homeY.value = y
    const isSticky = y < STICKY
    if (isSticky !== useSystemStore().homeSticky) useSystemStore().SET_HOME_STICKY(isSticky)
  }
  function scroll({ y }: { y: number }) {
    places.set(id(), y)
    show(y)
  }
  /** For the list of a home that has just come. */
  async function toLastPlace(list: Scroller) {
    const y = places.get(id()) ?? 0
    await nextTick()
    if (y) await list.scrollTo(0, y)
  }
  // Meanwhile another home may have been in front.
  onActivated(() => show(own))

  /** The first medium that stands wholly on the screen plays by itself, unless another one there plays already; with none there, all pause. */
  function scrollEnd() {
    const players = [...document.querySelectorAll<Played>('video, audio')].filter(({ player }) => player)
    const onScreen = players.filter((medium) => {
      const box = medium.parentElement?.getBoundingClientRect()
      return box && box.height > 0 && box.top >= 100 && box.bottom <= window.innerHeight
    })
    const seen = onScreen.find(({ paused }) => !paused) ?? onScreen[0]
    if (!seen) players.forEach(({ player }) => quietly('player', () => player?.pause()))
    // Sound that nobody asked for is refused by the web view; who plays with sound keeps it.
    else if (seen.paused)
      quietly('player', () => {
        seen.muted = true
        return seen.player?.play()
      })
  }
  return { scroll, scrollEnd, toLastPlace, toTop: () => show(0) }
}
