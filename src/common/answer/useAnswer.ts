import { computed, onScopeDispose, ref, shallowRef, type ComputedRef, type Ref, type ShallowRef } from 'vue'
import { dropSilentRequests } from '../request/silent'
import { root } from '../root'

/** The faces of a view that fetches; all but "content" are keys of the status view. */
export type Face = 'loading' | 'notDatas' | 'loadError' | 'notWifi' | 'noPower' | 'content'

export interface Answer<T> {
  face: ComputedRef<Face>
  data: ShallowRef<T | undefined>
  /** True while a request is out, also when older content stays on screen. */
  isLoading: Ref<boolean>
  load: () => Promise<void>
}

interface Options<T> {
  isEmpty?: (data: T) => boolean
  /** After so many milliseconds without an answer the member is offered to try again; an answer that still comes is shown. */
  patience?: number
  /** Whether the first request leaves at once. */
  immediate?: boolean
}

const hasNothing = (data: unknown) => data == null || (Array.isArray(data) ? data : (data as { items?: unknown[] }).items)?.length === 0

/** Asks, and tells which face the view shows. An answer that a newer request has overtaken is dropped. */
export function useAnswer<T>(ask: () => Promise<T>, { isEmpty = hasNothing, patience = 2000, immediate = true }: Options<T> = {}): Answer<T> {
  const data = shallowRef<T>()
  const isLoading = ref(false)
  const isLate = ref(false)
  const failure = shallowRef<{ status?: number }>()
  let latest = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  async function load() {
    const own = ++latest
    // Half: what this view waits for may have been asked a little later than the view itself.
    if (isLate.value) dropSilentRequests(patience / 2)
    isLoading.value = true
    isLate.value = false
    clearTimeout(timer)
    timer = setTimeout(() => (isLate.value = true), patience)
    try {
      const answer = await ask()
      if (own !== latest) return
      data.value = answer
      failure.value = undefined
    } catch (error) {
      if (own !== latest) return
      data.value = undefined
      failure.value = error as { status?: number }
      if (error instanceof Error && !('status' in error)) console.error(error)
    } finally {
      if (own === latest) {
        clearTimeout(timer)
        isLoading.value = false
      }
    }
  }

  const face = computed<Face>(() => {
    if (data.value !== undefined && !failure.value) return isEmpty(data.value) ? (isLoading.value ? 'loading' : 'notDatas') : 'content'
    if (isLoading.value && !isLate.value) return 'loading'
    if (!root.isConnectNetwork) return 'notWifi'
    return failure.value?.status === 403 ? 'noPower' : 'loadError'
  })

  onScopeDispose(() => {
    latest++
    clearTimeout(timer)
  })
  if (immediate) void load()
  return { face, data, isLoading, load }
}
