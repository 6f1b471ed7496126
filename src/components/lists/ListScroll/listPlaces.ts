import { inject } from 'vue'
import { matchedRouteKey, routerKey } from 'vue-router'
import { root } from '@/common/root'

/** Pages with tabs keep their tab beside the positions, and set positions to 0 themselves when they change their filters. */
const places = () => root.global.listPageScrollTop

interface ListPlace {
  read: () => number
  save: (y: number) => void
  /** Of the page that holds the list. */
  routeName: () => string
}

/** Remembers how far a list was scrolled, by page and tab, for as long as the app runs. */
export function useListPlace(): ListPlace {
  const router = inject(routerKey, undefined)
  const record = inject(matchedRouteKey, undefined)?.value
  let own = router?.currentRoute.value
  function ownRoute() {
    const route = router?.currentRoute.value
    // A hidden page's list must not write under the page in front.
    if (route && (!record || route.matched.includes(record))) own = route
    return own
  }
  const key = () => `${(ownRoute()?.fullPath ?? '').split('?')[0]}y${places().tabelSelectValueSave ?? ''}`
  return {
    read: () => Number(places()[key()]) || 0,
    save: (y) => void (places()[key()] = y),
    routeName: () => String(ownRoute()?.name ?? ''),
  }
}
