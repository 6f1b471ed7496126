import { keepStored, readStored } from '@/common/stored'
import { parkedPlace, settle, startPlace, type ButtonPlace, type Screen } from './buttonPlace'

const KEY = 'aiEnterPlaces'
/** The home's tabs, and all other pages: what suits one is in the way on the other. */
export type Ground = 'home' | 'page'
type Places = Partial<Record<Ground, ButtonPlace & { width: number }>>

/** Where the member has put the button, also before the last start; on a screen of another width it begins anew. */
export function placeOn(ground: Ground, screen: Screen): ButtonPlace {
  const { width, ...kept } = readStored<Places>(KEY, {})[ground] ?? { width: 0 }
  if (width === screen.width && 'left' in kept) return settle(kept, screen)
  return ground === 'home' ? startPlace(screen) : parkedPlace(screen)
}

export function keepPlace(ground: Ground, place: ButtonPlace, { width }: Screen): void {
  keepStored(KEY, { ...readStored<Places>(KEY, {}), [ground]: { ...place, width } })
}
