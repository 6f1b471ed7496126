import { useLoginStore } from '@/common/stores/login/login.store'

const addressHas = (...marks: string[]): boolean => marks.some((mark) => location.href.includes(mark))

/**
 * An administrator looks at the page before it is published: neither a guest's nor a member's visit.
 * Whoever is signed in gets there with the preview's own token; written into their address, the marks mean nothing.
 */
export function isPreview(): boolean {
  const { isLogin, isBorrowed } = useLoginStore()
  return (!isLogin || isBorrowed) && addressHas('authPreview=1', 'previewFront=1')
}

/** An outside resource platform opened one of the entrance pages made for it, */
export const isResourcePlatform = (): boolean => location.hash.startsWith('#/resources-')
const wasOpenedByIt = isResourcePlatform()
/** or shows the app beside its own pages since then. */
export const isResourceSide = (): boolean => wasOpenedByIt && addressHas('resourceSide=1')
