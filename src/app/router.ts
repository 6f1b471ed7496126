/*
 * Builds the router and fills it in two steps: the first areas, actions and texts at once, the
 * rest when allRoutes is called. That function is handed to the navigation, the dispatcher and the
 * guard, so that they can bring in what is not there yet. On the way area tables become route
 * records, and page code and actions are paired with the texts of their folder.
 */
import { createRouter, createWebHashHistory, type RouteRecordRaw, type Router } from 'vue-router'
import type { AreaRoute } from '@/contracts/route'
import { serveActions, waitForActions, type ServedActions } from '@/common/dispatch'
import { registerTexts, textsFor } from '@/common/i18n/i18n'
import { setRouter } from '@/common/navigation/navigation'
import { firstActions, firstAreas, firstTexts } from './first'
import { installGuard } from './guard'

type Areas = Record<string, AreaRoute[]>

/** A page's texts load beside its code. */
function asRecord(route: AreaRoute, folder: string): RouteRecordRaw {
  const { component, children, standsAlone, parent: _parent, ...record } = route
  return {
    ...record,
    meta: { ...record.meta, folder },
    ...(component && {
      // standsAlone passes through Promise.all as a plain value, so such a page waits for its code
      // only.
      component: () => Promise.all([component(), standsAlone || textsFor(folder)]).then(([page]) => page),
    }),
    ...(children && { children: children.map((child) => asRecord(child, folder)) }),
  } as unknown as RouteRecordRaw
}

/** Records shown in another area's frame wait for it, and are left out where no area brings it. */
function addAreas(router: Router, areas: Areas): void {
  // The folder is what texts are asked for by: '/src/pages/rank/area.ts' gives '/src/pages/rank'.
  const records = Object.entries(areas).flatMap(([file, routes]) =>
    routes.map((route) => ({ route, folder: file.slice(0, file.lastIndexOf('/')) })),
  )
  // Records without a parent go first, so that the second pass finds the frames whatever the order
  // of the files. Areas added at the start can come again with the rest; adding a named record
  // twice would replace it and drop its children, hence isKnown.
  for (const { route, folder } of records)
    if (!route.parent && !isKnown(router, route)) router.addRoute(asRecord(route, folder))
  for (const { route, folder } of records)
    if (route.parent && router.hasRoute(route.parent) && !isKnown(router, route))
      router.addRoute(route.parent, asRecord(route, folder))
}

const isKnown = (router: Router, { name, path }: AreaRoute) =>
  name ? router.hasRoute(name) : router.getRoutes().some((record) => record.path === path)

/** What an action shows needs the texts of its folder as well. */
function withTexts(served: ServedActions, folder: string): ServedActions {
  const loaders = Object.entries(served as Record<string, () => Promise<unknown>>)
  return Object.fromEntries(
    loaders.map(([name, load]) => [name, () => Promise.all([load(), textsFor(folder)]).then(([code]) => code)]),
  ) as ServedActions
}

function serveAreas(actions: Record<string, ServedActions>): void {
  for (const [file, served] of Object.entries(actions))
    serveActions(withTexts(served, file.replace(/\/actions\.ts$/, '')))
}

export function createAppRouter(): Router {
  const router = createRouter({
    history: createWebHashHistory(),
    routes: [
      {
        path: '/:pathMatch(.*)*',
        name: 'not-found',
        meta: { auth: false, notFoundPage: true },
        component: () => import('./pages/NotFound.vue'),
      },
      {
        path: '/app-data-error',
        name: 'app-data-error',
        meta: { auth: false },
        component: () => import('./pages/DataError.vue'),
      },
    ],
  })
  registerTexts(firstTexts)
  addAreas(router, firstAreas)
  serveAreas(firstActions)

  // Callers share this one promise, so the areas are added once however many ask at the same time.
  let whole: Promise<void> | undefined
  /** A chunk that failed to load is asked for again, so the promise is kept only while it holds. */
  const allRoutes = () =>
    (whole ??= import('./rest')
      .then(({ areas, actions, texts }) => {
        registerTexts(texts)
        addAreas(router, areas)
        serveAreas(actions)
      })
      .catch((error: unknown) => {
        whole = undefined
        // Those who wait must learn of the failure; without this the promise would resolve with no
        // routes added.
        throw error
      }))
  setRouter(router, allRoutes)
  waitForActions(allRoutes)
  installGuard(router, allRoutes)
  return router
}
