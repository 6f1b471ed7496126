import { useAppRouter } from '@/common/navigation/navigation'

const positionOf = (state: unknown) => (state as { position?: number } | null)?.position ?? 0
let signedOutAt: number | undefined

/**
 * Called where the member signs out. The browser's history keeps the pages they had open, with what was handed to them:
 * whoever goes back there, the next member included, comes to the home instead.
 */
export function closePastPages(): void {
  if (signedOutAt === undefined) useAppRouter().beforeEach(leavePastPages)
  signedOutAt = positionOf(history.state)
}

function leavePastPages() {
  const position = positionOf(history.state)
  if (position >= signedOutAt!) return true
  signedOutAt = position
  return { path: '/', replace: true, state: { params: {} } }
}
