import { ref, type Ref } from 'vue'
import { memberSetting, setMemberSetting } from '@/common/memberSettings'

const NAME = 'S_EXAM_LARGE_TEXT'
const isLarge = ref(false)

/** Whether the member reads papers in larger letters, on this phone. */
export function useLargeText(): Ref<boolean> {
  isLarge.value = memberSetting(NAME, false)
  return isLarge
}
export function setLargeText(value: boolean): void {
  isLarge.value = value
  setMemberSetting(NAME, value)
}
