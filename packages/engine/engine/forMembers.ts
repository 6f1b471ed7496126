import { inject, provide, ref, watch, type InjectionKey, type Ref } from 'vue'
import { statusOf } from '@/common/request/failure'
import { useLoginStore } from '@/common/stores/login/login.store'

const REFUSE: InjectionKey<() => void> = Symbol('block for members')

/** For the frame around a block: true once the block was refused to a guest. */
export function provideForMembers(): Ref<boolean> {
  const isForMembers = ref(false)
  provide(REFUSE, () => (isForMembers.value = true))
  watch(
    () => useLoginStore().isLogin,
    () => (isForMembers.value = false),
  )
  return isForMembers
}

/** What a block asks. That a guest may not have it is no failure to try again: the frame then says whom it is for. */
export function useForMembers<Asked extends unknown[], T>(
  ask: (...asked: Asked) => Promise<T>,
): (...asked: Asked) => Promise<T> {
  const refuse = inject(REFUSE, undefined)
  return async (...asked) => {
    try {
      return await ask(...asked)
    } catch (failure) {
      if (statusOf(failure) === 401 && !useLoginStore().isLogin) refuse?.()
      throw failure
    }
  }
}
