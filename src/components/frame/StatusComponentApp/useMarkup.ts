import { computed, shallowRef, watch, type ComputedRef, type ShallowRef } from 'vue'

interface Markup {
  /** The text without its markup: at once, and for good where there is none. */
  plain: ComputedRef<string>
  /** Cleaned markup, once the sanitiser is in. */
  markup: ShallowRef<string>
}

/** The sanitiser weighs more than the view, so it loads only for the few texts that hold markup. */
export function useMarkup(source: () => string): Markup {
  const hasMarkup = () => /[<&]/.test(source())
  const plain = computed(() =>
    hasMarkup() ? (new DOMParser().parseFromString(source(), 'text/html').body.textContent ?? '') : source(),
  )
  const markup = shallowRef('')

  watch(
    source,
    async (text) => {
      markup.value = ''
      if (!hasMarkup()) return
      try {
        const { xssFilter } = await import('@/common/html/xssFilter')
        if (text === source()) markup.value = xssFilter(text, 'members')
      } catch (error) {
        console.warn('sanitiser', error)
      }
    },
    { immediate: true },
  )
  return { plain, markup }
}
