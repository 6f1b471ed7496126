/** For a list's `scroll` event, heard from outside: tells true while it moves towards its end, false on the way back. */
export function useScrollDirection(tell: (isTowardsEnd: boolean) => void): (event: Event) => void {
  const places = new WeakMap<EventTarget, number>()
  return ({ target }) => {
    if (!(target instanceof HTMLElement)) return
    const before = places.get(target) ?? 0
    places.set(target, target.scrollTop)
    if (target.scrollTop !== before) tell(target.scrollTop > before)
  }
}
