import { nextTick } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import type { HistoryState, RouteLocationNormalized, RouteLocationRaw, Router } from 'vue-router'
import { closeCovers } from './backToClose'
import { tellSlowWay } from './slowWay'
import { isOfPage, nextPage, stepUnderWay, watchPlace, watchSteps } from './steps'

/** Where to: a path, or a route by name. What the path doesn't hold travels beside it and survives a reload. */
export interface PageTarget {
  path?: string
  name?: string
  params?: Record<string, unknown>
  query?: Record<string, string | number | undefined | null>
}

let router: Router | undefined
let whenRoutes: () => Promise<unknown> = () => Promise.resolve()

/** The app hands its router in at start; `routes` settles when the records of all areas are in. */
export function setRouter(own: Router, routes: () => Promise<unknown>): void {
  router = own
  whenRoutes = routes
  tellSlowWay(own)
  watchSteps(own)
}

export function useAppRouter(): Router {
  if (!router) throw new Error('the router is not there yet')
  return router
}

/** The page in front. A page that may be hidden reads its own with `usePageParams` instead. */
export const currentPage = (): RouteLocationNormalized => useAppRouter().currentRoute.value

const plain = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T
const besideNow = () => (history.state as { params?: Record<string, unknown> } | null)?.params ?? {}

async function locate(to: string | PageTarget): Promise<RouteLocationRaw> {
  const own = useAppRouter()
  if (typeof to === 'string') {
    const { path, query, hash, href } = own.resolve(to.startsWith('/') ? to : `/${to}`)
    // A page that is replaced would hand on what it was opened with: only the same page once more may keep that.
    return { path, query, hash, ...beside(href === location.hash ? besideNow() : {}) }
  }
  const { name, path, params = {} } = to
  const query = Object.fromEntries(
    Object.entries(to.query ?? {})
      .filter(([, value]) => value != null)
      .map(([key, value]) => [key, String(value)]),
  )
  if (path !== undefined) {
    const target = own.resolve(path)
    return { path: target.path, query: { ...target.query, ...query }, ...beside(params) }
  }
  if (!name) throw new Error('a page needs a path or a name')
  if (!own.hasRoute(name)) await whenRoutes()
  if (!own.hasRoute(name)) return { name: 'not-found', params: { pathMatch: [name] } }
  const keys = [
    ...(own
      .getRoutes()
      .find((record) => record.name === name)
      ?.path.matchAll(/:(\w+)/g) ?? []),
  ].map(([, key]) => key)
  const inPath = Object.fromEntries(
    Object.entries(params)
      .filter(([key, value]) => keys.includes(key) && value != null)
      .map(([key, value]) => [key, String(value)]),
  )
  return {
    name,
    params: inPath,
    query,
    ...beside(Object.fromEntries(Object.entries(params).filter(([key]) => !keys.includes(key)))),
  }
}

/** The same address with other values beside it would count as the page that is already open. */
function beside(params: Record<string, unknown>) {
  const values = plain(params) as HistoryState
  return { state: { params: values }, force: JSON.stringify(values) !== JSON.stringify(besideNow()) }
}

const isUnknown = (target: RouteLocationRaw) => useAppRouter().resolve(target).name === 'not-found'

/**
 * The only way to open a page. Settles when the page stands (or was refused). Where no area brings the page, the member
 * stays and is told; only a link from outside ends on the page "not found".
 */
export async function openPage(to: string | PageTarget, { replace = false } = {}): Promise<void> {
  const hasLeft = watchPlace(currentPage)
  const target = await locate(to)
  if (!replace && isUnknown(target)) {
    await whenRoutes()
    if (isUnknown(target)) return showFailure({ status: 0, body: { errorCode: 'unserved' } })
  }
  // The list of all pages may come late: whoever has gone on meanwhile stays there.
  if (!replace && hasLeft()) return
  await (replace ? useAppRouter().replace(target) : useAppRouter().push(target))
}

const STEP = 500
/** Settles with the next step through the history; one that leads nowhere holds nobody up. */
const nextStep = () =>
  new Promise((resolve) => {
    window.addEventListener('popstate', resolve, { once: true })
    setTimeout(resolve, STEP)
  })

/** The router puts back the steps that it refuses, as when Back closes what covers the page: another step before it has would get lost. */
export async function whenStepIsOver(): Promise<void> {
  await nextTick()
  const { current, hasStep } = (history.state ?? {}) as { current?: string; hasStep?: boolean }
  // The entry below a step that was laid for a cover has the same address.
  if (current === undefined || (isOfPage(useAppRouter(), current) && !hasStep)) return
  await nextStep()
}

let underWay: Promise<unknown> | undefined
/**
 * One step back; a page that was opened by a link has none, so it leads home. Whoever has left meanwhile stays where they
 * are. Settles when the page stands, as `openPage` does: after a reload its code has to come first.
 */
export async function goBack(): Promise<void> {
  const from = currentPage()
  // A busy phone takes a second tap before the step of the first one begins.
  await underWay
  await whenStepIsOver()
  if (currentPage() !== from) return
  // The page before may be long on its way: whoever taps again means the same step.
  if ((stepUnderWay() ?? 0) < 0) return nextPage()
  if (!(history.state as { back?: unknown } | null)?.back) return openPage('/', { replace: true })
  const stands = nextPage()
  underWay = nextStep()
  useAppRouter().back()
  await stands
}

let ended: RouteLocationNormalized | undefined
let leaving: Promise<void> | undefined
/** The page in front goes whatever it says: nobody asks whether the member wants to stay. */
export const isEnding = (): boolean => Boolean(ended) && ended === router?.currentRoute.value

/**
 * For a page that has to end: opened on another device, sent out of a room, saved. `goBack` would only close what covers
 * it. One step back, or to the page given, which then takes its place.
 */
export async function leavePage(to?: string | PageTarget): Promise<void> {
  // What it closes may want to end the page as well: that is still one step.
  if (isEnding() && leaving) return leaving
  ended = currentPage()
  leaving = nextTick()
    .then(() => {
      closeCovers()
      return to === undefined ? goBack() : openPage(to, { replace: true })
    })
    .finally(() => (leaving = undefined))
  await leaving
}
