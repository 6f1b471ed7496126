import { onErrorCaptured, ref, type Ref } from 'vue'

/** In the build Vue names it by a number. */
const LOADING_CODE = /async component loader|runtime-13$/

/** Parts of a page whose code got lost on the way leave a gap, and a tap that should open one does nothing: the page says so, and draws its parts anew. */
export function useLostParts(): { hasLost: Ref<boolean>; attempt: Ref<number>; retry: () => void } {
  const hasLost = ref(false)
  const attempt = ref(0)
  onErrorCaptured((error, _instance, info) => {
    if (!LOADING_CODE.test(info)) return
    console.error('part of a page:', error)
    hasLost.value = true
    return false
  })
  function retry(): void {
    // Since a new release its files are gone for good.
    if (window.isOutdated) return location.reload()
    hasLost.value = false
    attempt.value++
  }
  return { hasLost, attempt, retry }
}
