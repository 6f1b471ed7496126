import { computed, onScopeDispose, ref, watch, type ComputedRef, type Ref } from 'vue'
import { useAnswer, type Face } from '@/common/answer/useAnswer'
import { showFailure } from '@/common/feedback/feedback'
import { dropSilentRequests, SILENCE } from '@/common/request/silent'
import { root } from '@/common/root'

/** Milliseconds until a view says that it still loads. */
const PATIENCE = 2000

interface HomeAnswer<T> {
  data: Ref<T | undefined>
  face: ComputedRef<Face>
  isRefreshing: Ref<boolean>
  /** Another home: what stood goes, and nothing that is on its way counts any more. */
  begin: () => void
  /** What stands stays until the answer is in. Only who has asked for it hears that it failed. */
  refresh: (isAsked?: boolean) => Promise<void>
  retry: () => Promise<void>
  /** Part of the answer is in. */
  noteSign: () => void
}

/** True for so long after the last time it was marked. The library that has such refs would hold the home up. */
function useMark(milliseconds: number) {
  const isFresh = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  function mark(): void {
    isFresh.value = true
    clearTimeout(timer)
    timer = setTimeout(() => (isFresh.value = false), milliseconds)
  }
  return { isFresh, mark }
}

/** A home comes in several answers, one after another: on a slow line it isn't lost as long as they arrive. */
export function useHomeAnswer<T extends object>(ask: () => Promise<T | undefined>): HomeAnswer<T> {
  const { isFresh: isComing, mark: noteSign } = useMark(SILENCE)
  const isRefreshing = ref(false)
  const { face: ownFace, data, isLoading, load } = useAnswer(ask, { isEmpty: () => false, immediate: false })
  /** A tap is always seen to do something. */
  const { isFresh: isTapped, mark: noteTap } = useMark(PATIENCE)
  const face = computed(() => {
    const isOnItsWay =
      ownFace.value === 'stillLoading' || (ownFace.value === 'loadError' && isLoading.value && isComing.value)
    return isOnItsWay ? (isTapped.value ? 'loading' : 'stillLoading') : ownFace.value
  })
  let count = 0
  /** Answers to what was asked before this one came are out of date. */
  let taken = 0

  let triedAt = 0
  function begin(): void {
    taken = count
    triedAt = 0
    isRefreshing.value = false
    data.value = undefined
    void load()
  }
  /** The last question got no answer: what stands may be from an earlier start. */
  let isOld = false
  async function refresh(isAsked = true): Promise<void> {
    const own = ++count
    isOld = false
    dropSilentRequests()
    isRefreshing.value = true
    try {
      const answer = await ask()
      if (own <= taken || !answer) return
      taken = own
      data.value = answer
    } catch (failure) {
      console.warn('home', failure)
      if (own === count) isOld = (failure as { status?: number }).status === 0
      if (isAsked && own > taken) showFailure(failure)
    } finally {
      if (own === count) isRefreshing.value = false
    }
  }
  // Counts, notices and what was studied without a network wait for an answer.
  watch(
    () => root.isConnectNetwork,
    (isBack) => {
      if (isBack && isOld) void refresh(false)
    },
  )
  let hasTried = false
  /** A home takes many answers: on a slow line, asking for all of them at every tap would keep them away for good. */
  async function retry(): Promise<void> {
    if (data.value) return refresh()
    hasTried = true
    noteTap()
    if (isLoading.value && Date.now() - triedAt < SILENCE) return
    triedAt = Date.now()
    await load()
  }
  // Where all connections hang, the question of whoever tried again hasn't even left: it goes out once those count as lost.
  watch(face, (now) => {
    if (now !== 'loadError' || !isLoading.value || !hasTried) return
    hasTried = false
    void load()
  })
  return {
    data,
    isRefreshing,
    begin,
    refresh,
    face,
    retry,
    noteSign,
  }
}
