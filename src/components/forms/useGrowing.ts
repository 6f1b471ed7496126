import { useEventListener } from '@vueuse/core'
import { watch, type Ref } from 'vue'

/** Keeps the field as high as what stands in it. */
export function useGrowing(field: Readonly<Ref<HTMLTextAreaElement | null>>, text: () => unknown): void {
  function fit(): void {
    if (!field.value) return
    const { style, parentElement } = field.value
    // While it is measured the page must not get shorter: it would jump away from what is typed.
    parentElement!.style.minHeight = `${parentElement!.offsetHeight}px`
    style.height = 'auto'
    const { scrollHeight, offsetHeight, clientHeight } = field.value
    // What is hidden has no height yet.
    if (scrollHeight) style.height = `${scrollHeight + offsetHeight - clientHeight}px`
    parentElement!.style.minHeight = ''
  }
  watch([field, text], fit, { flush: 'post', immediate: true })
  useEventListener('resize', fit)
}
