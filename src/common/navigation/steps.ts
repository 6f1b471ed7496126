import {
  isNavigationFailure,
  NavigationFailureType,
  START_LOCATION,
  type RouteLocationNormalized,
  type Router,
} from 'vue-router'
import { dropMasks } from '../feedback/masked'

let own: Router | undefined
let step: number | undefined
/** The page that the member has chosen and that is still on its way. */
let ahead: RouteLocationNormalized | undefined

export function watchSteps(router: Router): void {
  own = router
  router.options.history.listen((_to, _from, { delta }) => void (step = delta))
  router.beforeEach((to) => void (ahead = to))
  router.afterEach((_to, _from, failure) => {
    if (!failure && step !== undefined && step < 0) dropMasks()
    // Another page was chosen meanwhile: the router still thinks about that one.
    if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) step = ahead = undefined
  })
  router.onError((_error, to, from) => {
    if (!isOvertaken(to, from)) step = ahead = undefined
  })
}

/** The member has chosen another page since: nobody waits for this one any more, and nobody needs to hear that it got lost. */
export const isOvertaken = (to: RouteLocationNormalized, from: RouteLocationNormalized): boolean =>
  own!.currentRoute.value !== from || (ahead !== undefined && ahead !== to)

/** The way through the history that the member takes just now: less than 0 is Back, 0 a typed address. None where the app itself opens a page. */
export const stepUnderWay = (): number | undefined => step

/** Settles when the next page stands, or the member stays. */
export const nextPage = (): Promise<void> =>
  new Promise((resolve) => {
    const ends = [own!.afterEach(done), own!.onError(done)]
    function done(): void {
      for (const end of ends) end()
      resolve()
    }
  })

/** Where the member wanted to go: the app itself may have led on from there. */
const wanted = (page?: RouteLocationNormalized) => page?.redirectedFrom ?? page

/** Gives what tells whether the member has gone elsewhere since, or chosen to. */
export function watchPlace(pageInFront: () => RouteLocationNormalized): () => boolean {
  const from = [pageInFront(), ahead].map(wanted)
  return () => from[0] !== START_LOCATION && !from.includes(wanted(ahead ?? pageInFront()))
}

/** How many steps the page in front lies behind the first one; the router counts them. */
export const placeInHistory = (): number => (history.state as { position?: number } | null)?.position ?? 0

/** Whether an address of the history leads to the page in front; whoever wrote it may have encoded it otherwise than the router does. */
export const isOfPage = (router: Router, address: string): boolean =>
  router.resolve(address).fullPath === router.currentRoute.value.fullPath

/** The browser changes the address before the router has let the member go there. */
export const isAddressAhead = (): boolean => Boolean(own) && !isOfPage(own!, own!.options.history.location)
