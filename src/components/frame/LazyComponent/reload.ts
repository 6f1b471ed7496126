import {
  inject,
  onBeforeUnmount,
  onMounted,
  provide,
  readonly,
  ref,
  shallowRef,
  watch,
  type InjectionKey,
  type Ref,
  type ShallowRef,
} from 'vue'
import { whenCalm } from './calm'

const RELOAD: InjectionKey<Readonly<Ref<unknown>>> = Symbol('reload')
const NEVER = readonly(ref(0))

/** Whether an element is on the screen. What a flinging thumb passes isn't, nor what stands on a page that is kept alive behind another. */
function useOnScreen(element: Ref<Element | null>): Ref<boolean> {
  const isOnScreen = ref(!('IntersectionObserver' in window))
  if (isOnScreen.value) return isOnScreen
  let isSeen = false
  const observer = new IntersectionObserver((entries) => {
    isSeen = Boolean(entries[entries.length - 1]?.isIntersecting)
    if (isSeen) whenCalm(() => (isOnScreen.value = isSeen))
    else isOnScreen.value = false
  })
  onMounted(() => element.value && observer.observe(element.value))
  onBeforeUnmount(() => observer.disconnect())
  return isOnScreen
}

/**
 * For the frame around a part of a long page: what it gives follows `wish` only while the part is on the screen, and each
 * time all that stands inside loads again. Whatever is elsewhere does so when the member comes to it.
 */
export function provideReload<Wish extends object>(
  element: Ref<Element | null>,
  wish: Readonly<Ref<Wish>>,
): Readonly<ShallowRef<Wish>> {
  const taken = shallowRef(wish.value) as ShallowRef<Wish>
  const isOnScreen = useOnScreen(element)
  watch([isOnScreen, wish], () => {
    if (isOnScreen.value) taken.value = wish.value
  })
  provide(RELOAD, taken)
  return taken
}

/** Changes each time the frame around wants its content to load again; never where there is none. */
export const useReload = (): Readonly<Ref<unknown>> => inject(RELOAD, NEVER)

/** Runs `load` each time the frame around wants it. False where there is none: who stands alone, such as a list page, has to be pulled down itself. */
export function onReload(load: () => unknown): boolean {
  const wish = useReload()
  watch(wish, () => void load())
  return wish !== NEVER
}
