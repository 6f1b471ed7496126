import { openPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'
import { keepStored } from '@/common/stored'

const SEEN = 'guide_seen'
export const guideIsSeen = (): void => void keepStored(SEEN, 'true')

/** The first screen after the start: once on each phone the guide, then the home, where guests are asked to sign in. */
export function startJump(): Promise<void> {
  const isFirst = hasContainer() && !localStorage.getItem(SEEN)
  return openPage(isFirst ? '/guide' : '/', { replace: true })
}
