import { ref, watch, type Ref } from 'vue'
import './field.css'

/** A field's own copy of its value; the page's next one replaces it. */
export function useFieldValue<T>(value: () => T): Ref<T> {
  const own = ref(value()) as Ref<T>
  watch(value, (next) => (own.value = next))
  return own
}
