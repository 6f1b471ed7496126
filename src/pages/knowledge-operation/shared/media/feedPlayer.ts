import { inject, onDeactivated, onScopeDispose, provide, ref, type InjectionKey, type Ref } from 'vue'
import { hasContainer } from '@/common/platform/container'
import { debounce } from '@/common/platform/debounce'
import { root } from '@/common/root'

interface FeedPlayer {
  /** The article whose sound or video plays; only one does. */
  playing: Ref<string>
  /** Where each of them stood last, in seconds. */
  places: Map<string, number>
}
const KEY: InjectionKey<FeedPlayer> = Symbol('feed player')

interface Box {
  top: number
  height: number
}
const UNDER_TABS = 150
/** The first that can be seen whole, under the tabs. */
export const firstInView = (boxes: readonly Box[], height: number): number =>
  boxes.findIndex(({ top, height: own }) => top >= UNDER_TABS && top + own < height)

/** Phones tell when it is mobile data: nothing plays there by itself. */
const mayPlay = () => !hasContainer() || root.isWifiNetwork
const STILL = 200

/** For a page with articles: the video in view plays without sound once the list stands still. Returns what its scrolling calls. */
export function provideFeedPlayer(page: () => HTMLElement | null | undefined): () => void {
  const player: FeedPlayer = { playing: ref(''), places: new Map() }
  provide(KEY, player)
  const stop = () => void (player.playing.value = '')
  let isLeft = false
  const settle = debounce(() => {
    if (isLeft) return
    const media = [...(page()?.querySelectorAll<HTMLElement>('[data-media]') ?? [])]
    const found =
      media[
        firstInView(
          media.map((one) => one.getBoundingClientRect()),
          document.body.clientHeight,
        )
      ]
    const id = found?.dataset.media ?? ''
    if (id === player.playing.value) return
    player.playing.value = found?.dataset.kind === 'video' && mayPlay() ? id : ''
  }, STILL)
  onDeactivated(stop)
  onScopeDispose(() => (isLeft = true))
  return settle
}

/** Elsewhere a card plays for itself alone. */
export const useFeedPlayer = (): FeedPlayer => inject(KEY, () => ({ playing: ref(''), places: new Map() }), true)
