import { computed, ref } from 'vue'
import { onSessionChange } from '@/common/session/session'

/** Pages that hide the button just now. One that is left says so after the next one has hidden it. */
const hiding = ref(0)
onSessionChange(() => (hiding.value = 0))
export const isAiEnterShown = computed(() => !hiding.value)

/** Pages that the button must not cover call it with false when they open, and once with true when they are left. */
export async function showAiEnter(visible: boolean): Promise<void> {
  hiding.value = Math.max(0, hiding.value + (visible ? -1 : 1))
}
