import { computed, inject, shallowRef, watch, type ComputedRef, type ShallowRef } from 'vue'
import {
  matchedRouteKey,
  useRouter,
  type RouteLocationMatched,
  type RouteLocationNormalizedLoaded,
  type RouteParamsGeneric,
} from 'vue-router'

/** The address of one record with its own params: what tells two instances of a kept-alive page apart. */
export function addressOf(record: Pick<RouteLocationMatched, 'path'>, params: RouteParamsGeneric): string {
  return record.path.replace(/:(\w+)(\([^)]*\))?[?*+]?/g, (_, name: string) =>
    encodeURIComponent(String(params[name] ?? '')),
  )
}

interface OwnRoute {
  route: RouteLocationNormalizedLoaded
  beside: Record<string, unknown>
}

const besidePath = () => ({ ...(history.state as { params?: Record<string, unknown> } | null)?.params })

function useOwnRoute(): ShallowRef<OwnRoute> {
  const { currentRoute } = useRouter()
  const record = inject(matchedRouteKey, undefined)?.value
  const own = shallowRef<OwnRoute>({ route: currentRoute.value, beside: besidePath() })
  const address = record && addressOf(record, currentRoute.value.params)
  watch(
    currentRoute,
    (to) => {
      if (!record || to.matched.some((other) => other.path === record.path && addressOf(other, to.params) === address))
        own.value = { route: to, beside: besidePath() }
    },
    { flush: 'sync' },
  )
  return own
}

/** The page's own route; it stands still while the page is kept alive behind another. */
export function usePageRoute(): ComputedRef<RouteLocationNormalizedLoaded> {
  const own = useOwnRoute()
  return computed(() => own.value.route)
}

/** Only what travelled beside the path: no link can bring it along. For values that a page trusts, like the address of what it frames. */
export function useBesideParams<T extends object = Record<string, string | undefined>>(): ComputedRef<Partial<T>> {
  const own = useOwnRoute()
  return computed(() => own.value.beside as Partial<T>)
}

/**
 * All values that the page was opened with in one record: path params, query, and what travelled beside the path.
 * It follows only the page's own address: a hidden page keeps its values.
 */
export function usePageParams<T extends object = Record<string, string | undefined>>(): ComputedRef<Partial<T>> {
  const own = useOwnRoute()
  return computed(() => ({ ...own.value.beside, ...own.value.route.query, ...own.value.route.params }) as Partial<T>)
}
