import { ref } from 'vue'

/** How far the home in front is scrolled: 0 at its top, and negative below. Its header follows. */
export const homeY = ref(0)

/** Where the header turns solid, and where the disc behind it covers all of it. */
export const STICKY = -130
const COVERED = -200

/** Width and height of the disc that grows behind the header. */
export function discSize(y: number): { width: string; height: string } {
  if (y < COVERED) return { width: '200vw', height: '200vh' }
  const size = y > STICKY ? '0px' : `${10 * (STICKY - y)}px`
  return { width: size, height: size }
}
