/** How large the colour behind the page is while the page is held at `y`, in px below its place as a negative number. */
export function pulledSize(y: number): { width: string; height: string } {
  if (y < -50) return { width: '200vw', height: '100vh' }
  const size = `${y > -5 ? 0 : -8 * y}px`
  return { width: size, height: size }
}
