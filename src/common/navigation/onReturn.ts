import { getCurrentInstance, inject, onActivated, onDeactivated } from 'vue'
import { matchedRouteKey, routeLocationKey } from 'vue-router'
import { placeInHistory } from './steps'

/** Each time the member comes back to a page that was kept. Not when it opens. */
export function onReturn(back: () => unknown): void {
  let wasLeft = false
  onDeactivated(() => (wasLeft = true))
  onActivated(() => void (wasLeft && back()))
}

/** A step that lies there only so that Back closes what covered the page belongs to that page. */
const placeOfPage = () => placeInHistory() - Number(Boolean((history.state as { isStep?: boolean } | null)?.isStep))

/**
 * Each time a page that was kept is opened anew, as from a notification. Not by Back, which finds it as it was left, and
 * not for the tabs of a frame, which are chosen and not opened. `useAnswer` and the lists ask again by themselves then.
 */
export function onReopened(again: () => unknown): void {
  if (!getCurrentInstance()) return
  const page = inject(matchedRouteKey, undefined)
  const route = inject(routeLocationKey, undefined)
  if (!page || !route) return
  let place = placeOfPage()
  onDeactivated(() => {
    // Left by Back, or replaced, it is kept for another of its kind: whoever sees it again has opened it anew.
    if (placeOfPage() <= place) place = -1
  })
  onActivated(() => {
    const isAnew = placeOfPage() > place
    place = placeOfPage()
    if (isAnew && page.value === route.matched[0]) void again()
  })
}
