import { nextTick, onBeforeUnmount, onDeactivated, ref, type Ref } from 'vue'
import { Scroller } from '@/components/lists/ListScroll/Scroller'
import { scrollParent } from '@/components/lists/VirtualRows/scrollParent'

/** From the lower edge of the screen to the block that is next. */
const REST = 550
const GLIDE = 1500

/** Moves the map to where the member goes on. */
export function useMapScroll(map: Ref<HTMLElement | null>) {
  /** It stands in its place: shown any earlier it would jump. */
  const isPlaced = ref(false)
  let scroller: Scroller | undefined
  let timers: ReturnType<typeof setTimeout>[] = []

  function stop(): void {
    timers.forEach(clearTimeout)
    timers = []
    scroller?.stop()
  }
  function find(): Scroller | undefined {
    if (scroller || !map.value) return scroller
    const wrapper = scrollParent(map.value)
    wrapper.addEventListener('touchstart', stop, { passive: true })
    wrapper.addEventListener('wheel', stop, { passive: true })
    return (scroller = new Scroller(wrapper))
  }

  /** To the next block; to the top once all are passed. */
  function glide(): void {
    const own = find()
    const block = map.value?.querySelector('[data-next]')
    if (!own) return
    const { clientHeight, scrollTop } = own.wrapper
    const rest = Math.min(REST, clientHeight * 0.7)
    const top = block
      ? block.getBoundingClientRect().top - own.wrapper.getBoundingClientRect().top + scrollTop - clientHeight + rest
      : 0
    void own.scrollTo(0, -Math.max(0, top), matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : GLIDE)
  }

  /** Begins at the foot of the map. */
  async function scorllInit(): Promise<void> {
    await nextTick()
    stop()
    timers = [
      setTimeout(() => {
        const own = find()
        void own?.scrollTo(0, own.maxScrollY)
        isPlaced.value = true
      }, 50),
      setTimeout(glide, 500),
    ]
  }
  onDeactivated(stop)
  onBeforeUnmount(stop)
  return { isPlaced, glide, scorllInit }
}
