import { ref } from 'vue'
import { keepStored } from '@/common/stored'

const KEY = 'shareContentFontSize'
/** Pixels, from the left end of the slider to its right one. */
export const FONT_SIZES = [12, 14, 16, 18, 20, 22]
const USUAL = 14
/** Where the slider stands for a size, in percent. */
export const rangeOf = (size: number): number => (FONT_SIZES.indexOf(size) * 100) / (FONT_SIZES.length - 1)

function stored(): number {
  const size = Number(localStorage.getItem(KEY))
  return FONT_SIZES.includes(size) ? size : USUAL
}
/** The size in which the member reads articles, kept on the phone. */
export function useFontSize() {
  const fontSize = ref(stored())
  return {
    fontSize,
    setRange(range: number): void {
      fontSize.value = FONT_SIZES[Math.round((range / 100) * (FONT_SIZES.length - 1))] ?? USUAL
      keepStored(KEY, fontSize.value)
    },
  }
}
