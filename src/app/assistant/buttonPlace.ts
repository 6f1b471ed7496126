/** Where the assistant's button stands, in px of the screen. */
export interface ButtonPlace {
  left: number
  top: number
  isParked: boolean
}
export interface Screen {
  width: number
  height: number
}

const SIZE = 54
const PARKED = { width: 24, height: 57.5 }
const SIDE = 15
const END = 20

const startHeight = ({ height }: Screen) => height - SIZE - 190
/** On the tabs of the home. */
export const startPlace = (screen: Screen): ButtonPlace => ({
  left: SIDE,
  top: startHeight(screen),
  isParked: false,
})
/** Everywhere else: there is something to read and to tap beneath. */
export const parkedPlace = (screen: Screen): ButtonPlace => ({
  left: screen.width - PARKED.width,
  top: startHeight(screen),
  isParked: true,
})
const isOnRight = ({ left, isParked }: ButtonPlace, { width }: Screen) =>
  left + (isParked ? PARKED.width : SIZE) / 2 >= width / 2

/** The button stands under the finger; parked, it keeps to its edge. */
export function underFinger({ isParked }: ButtonPlace, finger: { x: number; y: number }, screen: Screen): ButtonPlace {
  if (!isParked) return { isParked, left: finger.x - SIZE / 2, top: finger.y - SIZE / 2 }
  const left = finger.x - PARKED.width / 2
  return {
    isParked,
    top: finger.y - PARKED.height / 2,
    left: isOnRight({ left, top: 0, isParked }, screen) ? screen.width - PARKED.width : 0,
  }
}

/** Where the button comes to rest once it is let go. */
export function settle(place: ButtonPlace, screen: Screen): ButtonPlace {
  const top = place.top < 0 ? END : place.top + SIZE >= screen.height ? screen.height - SIZE - END : place.top
  if (isOnRight(place, screen)) {
    if (place.left + SIZE > screen.width) return { top, left: screen.width - PARKED.width, isParked: true }
    return { ...place, top, left: place.isParked ? place.left : screen.width - SIZE - SIDE }
  }
  if (place.left < 0) return { top, left: 0, isParked: true }
  return { ...place, top, left: place.isParked ? place.left : SIDE }
}

export const unpark = (place: ButtonPlace, screen: Screen): ButtonPlace => ({
  ...place,
  isParked: false,
  left: isOnRight(place, screen) ? screen.width - SIZE - SIDE : SIDE,
})
