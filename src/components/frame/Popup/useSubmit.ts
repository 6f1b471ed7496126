import { ref, type Ref } from 'vue'

export interface Submit<Args extends unknown[]> {
  /** For the button's `disabled` and for whatever else waits. */
  isSubmitting: Ref<boolean>
  submit: (...args: Args) => Promise<void>
}

/** Whatever is sent by a tap goes through this: a second tap before the first is answered changes nothing. */
export function useSubmit<Args extends unknown[]>(send: (...args: Args) => unknown): Submit<Args> {
  const isSubmitting = ref(false)
  async function submit(...args: Args): Promise<void> {
    // The flag, not the disabled button: two taps may come before the button is drawn again.
    if (isSubmitting.value) return
    isSubmitting.value = true
    try {
      await send(...args)
    } finally {
      isSubmitting.value = false
    }
  }
  return { isSubmitting, submit }
}
