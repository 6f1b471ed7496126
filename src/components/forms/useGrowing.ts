import { useEventListener } from '@vueuse/core'
import { watch, type Ref } from 'vue'

/** Keeps the field as high as what stands in it. */
export function useGrowing(field: Readonly<Ref<HTMLTextAreaElement | null>>, text: () => unknown): void {
  function fit(): void {
    if (!field.value) return
    const { style } = field.value
    style.height = 'auto'
    const { scrollHeight, offsetHeight, clientHeight } = field.value
    // What is hidden has no height yet.
    if (scrollHeight) style.height = `${scrollHeight + offsetHeight - clientHeight}px`
  }
  watch([field, text], fit, { flush: 'post', immediate: true })
  useEventListener('resize', fit)
}
