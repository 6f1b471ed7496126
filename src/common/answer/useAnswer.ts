import { computed, onScopeDispose, ref, shallowRef, watch, type ComputedRef, type Ref } from 'vue'
import { bus } from '../bus'
import { dispatch } from '../dispatch'
import { errorMessage } from '../feedback/errorCodes'
import { sayWhereQuiet } from '../feedback/feedback'
import { t } from '../i18n/i18n'
import { onReopened } from '../navigation/onReturn'
import { useLeft } from '../navigation/useLeft'
import { dropSilentRequests, SILENCE } from '../request/silent'
import { isAuthCode, isFlowLimitCode } from '../request/codeClasses'
import { codeOf, isRefused } from '../request/failure'
import { root } from '../root'
import { endOpening, isOpening } from './opening'

/** What is asked for is gone, or not for this member. The view says why: another try would hear the same. */
export interface Refusal {
  refusal: string
}

/** The faces of a view that fetches; the status view shows all but "content". */
export type Face = 'loading' | 'stillLoading' | 'notDatas' | 'loadError' | 'notWifi' | 'noPower' | 'content' | Refusal

const UNDECIDED: readonly Face[] = ['content', 'notDatas', 'loading', 'stillLoading']
/** For places too small for the status view. */
export const hasFailed = (face: Face): boolean => !UNDECIDED.includes(face)

export interface Answer<T> {
  face: ComputedRef<Face>
  /** Emptying it says that the next request is a new question, as a change of `about` does by itself. */
  data: Ref<T | undefined>
  /** True while a request is out that still counts, also when older content stays on screen. */
  isLoading: Ref<boolean>
  /** Asks the same question again: what stands stays until the answer is in, and also if there is none. */
  load: () => Promise<void>
}

interface Options<T> {
  /** What is asked about: tab, filter, search, id. When it changes, what stood goes away, what is on its way is dropped, and the new question leaves. */
  about?: () => unknown
  isEmpty?: (data: T) => boolean
  /** After so many milliseconds without an answer the view says that it still loads. */
  patience?: number
  /** Whether the first request leaves at once. */
  immediate?: boolean
  /** What a kept page does that is opened anew, and false for what must stay as it was left. Without it the same question is asked again. */
  again?: false | (() => unknown)
  /** True where nobody has asked for what stands to be loaded anew: that it failed isn't told. */
  isQuiet?: () => boolean
}

interface Failure {
  status?: number
  isAborted?: boolean
}

const hasNothing = (data: unknown) =>
  data == null || (Array.isArray(data) ? data : (data as { items?: unknown[] }).items)?.length === 0

/** Asks, and tells which face the view shows. Whoever tries again asks beside the request on its way: the first answer is taken. */
export function useAnswer<T>(
  ask: () => Promise<T>,
  { about, isEmpty = hasNothing, patience = 2000, immediate = true, again, isQuiet }: Options<T> = {},
): Answer<T> {
  const shown = shallowRef<T>()
  const failure = shallowRef<Failure>()
  const isAsked = ref(false)
  const isLoading = ref(false)
  const wait = ref<'short' | 'long' | 'silent'>('short')
  /** The requests whose answers still count. Where nothing stands yet, all ask the same: the first answer is taken. */
  const out = new Set<number>()
  let count = 0
  let timers: ReturnType<typeof setTimeout>[] = []

  const hasContent = () => shown.value !== undefined && !isEmpty(shown.value)

  /** What stands is as it was. */
  const tellOld = (error: Failure) => isQuiet?.() || sayWhereQuiet(error, t('mrl.1065568'))
  /** In one step: whoever watches the face sees nothing in between. */
  function setWaiting(isWaiting: boolean): void {
    timers.forEach(clearTimeout)
    timers = isWaiting
      ? [setTimeout(() => (wait.value = 'long'), patience), setTimeout(giveUp, Math.max(patience, SILENCE))]
      : []
    isLoading.value = isWaiting
    wait.value = 'short'
  }
  /** An answer that still comes counts all the same. */
  function giveUp(): void {
    wait.value = 'silent'
    if (!hasContent()) return
    isLoading.value = false
    tellOld({ status: 0 })
  }
  /** What has said nothing for long would hold the few connections that a browser has. */
  const dropSilent = () => out.size && dropSilentRequests(SILENCE)

  const data = computed<T | undefined>({
    get: () => shown.value,
    set(value) {
      if (value === undefined) {
        dropSilent()
        out.clear()
        isAsked.value = false
        failure.value = undefined
        setWaiting(false)
      }
      shown.value = value
    },
  })

  function fail(error: Failure): void {
    if (error instanceof Error && !('status' in error)) console.error(error)
    // What the member may no longer see goes.
    if (hasContent() && error.status !== 403 && !isAuthCode(codeOf(error))) {
      if (!error.isAborted && wait.value !== 'silent') tellOld(error)
      return
    }
    shown.value = undefined
    failure.value = error
    // A service that is full lets nobody in. Whoever is inside already stays, with all that stands there.
    if (isFlowLimitCode(codeOf(error)) && isOpening())
      dispatch('waitForRoom').catch((lost: unknown) => console.error('waiting page', lost))
  }

  async function load(): Promise<void> {
    const own = ++count
    dropSilent()
    out.add(own)
    setWaiting(true)
    isAsked.value = true
    try {
      const answer = await ask()
      if (!out.delete(own)) return
      for (const other of out) if (other < own || shown.value === undefined) out.delete(other)
      shown.value = answer
      failure.value = undefined
      endOpening()
    } catch (error) {
      // While another one is on its way nothing has failed yet.
      if (out.delete(own) && !out.size) fail(error as Failure)
    }
    if (!out.size) setWaiting(false)
  }

  const face = computed<Face>(() => {
    if (shown.value !== undefined) {
      if (!isEmpty(shown.value)) return 'content'
      if (!isLoading.value) return 'notDatas'
    }
    if (!isAsked.value || (isLoading.value && wait.value === 'short')) return 'loading'
    if (!root.isConnectNetwork) return 'notWifi'
    if (isLoading.value && wait.value === 'long') return 'stillLoading'
    if (failure.value?.status === 422 && isRefused(failure.value)) return { refusal: errorMessage(failure.value) }
    return failure.value?.status === 403 ? 'noPower' : 'loadError'
  })

  if (about)
    watch(
      () => JSON.stringify(about()),
      () => {
        const wasAsked = isAsked.value
        data.value = undefined
        if (wasAsked) void load()
      },
    )
  // What only the missing network kept away comes by itself once that is back.
  watch(
    () => root.isConnectNetwork,
    (isBack) => {
      if (isBack && !isLoading.value && failure.value?.status === 0) void load()
    },
  )
  // "Load again" is meant for all that has failed on the page, also for what has no such button.
  const isLeft = useLeft()
  bus.on('loadAgain', () => {
    if (hasFailed(face.value) && !isLeft()) void load()
  })
  if (again !== false)
    onReopened(() => {
      const asked = count
      // The page may ask by itself.
      queueMicrotask(() => asked === count && isAsked.value && (again ?? load)())
    })
  onScopeDispose(() => {
    out.clear()
    setWaiting(false)
  })
  if (immediate) void load()
  return { face, data, isLoading, load }
}
