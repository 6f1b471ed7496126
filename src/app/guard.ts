import { shallowRef } from 'vue'
import type { HistoryState, RouteLocationNormalized, Router } from 'vue-router'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { closeTopmost, layStepsWith } from '@/common/navigation/backToClose'
import { loadAnew } from '@/common/navigation/loadAnew'
import { isOvertaken, placeInHistory } from '@/common/navigation/steps'
import { hasContainer } from '@/common/platform/container'
import { whenDrawn } from '@/common/platform/whenDrawn'
import { guardPastPages } from '@/common/identity/pastPages'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { onSessionChange, passSignIn } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { whenGuestMayBrowse } from './guests'

/** The first page, when its code could not be loaded; the shell offers to try again. */
export const failedPage = shallowRef<string>()

/** The designer's link to "me" brings its own sign-in, which the page takes. */
const isPreview = ({ name, query }: RouteLocationNormalized) =>
  name === 'profile' && Boolean(query.preview && query.token)

export function installGuard(router: Router, allRoutes: () => Promise<void>): void {
  /** Through the history, as the member goes: 0 is a link in a text, which has changed the address before the router knew of it. */
  let step: number | undefined
  const isBack = () => (step ?? 0) < 0
  /** The page in front stands on a step that was laid for a cover: its own, or the page that took its place. */
  let isOnStep = false
  router.options.history.listen((to, _from, { delta }) => {
    if (router.currentRoute.value.matched.length) step = delta
    // The router itself hears of steps and links only once the first page stands.
    else quietly('first page', router.replace(to))
  })

  layStepsWith(() => {
    const { back, isStep, params } = (history.state ?? {}) as {
      back?: string | null
      isStep?: boolean
      params?: object
    }
    const { matched, fullPath } = router.currentRoute.value
    if (back || isStep || !matched.length) return
    history.replaceState({ ...history.state, hasStep: true }, '')
    // To all who ask, nothing is behind it either.
    router.options.history.push(fullPath, { params, back: null, isStep: true } as HistoryState)
    isOnStep = true
  })
  // Back closes what covers the page, wherever it would lead.
  router.beforeEach(() => !(isBack() && closeTopmost()))
  guardPastPages(router)
  router.beforeEach(async (to, from) => {
    if (!from.matched.length) await nameWayBack()
    // Nothing covers the page any more: this Back was meant to leave.
    if (isBack() && isOnStep && (history.state as { hasStep?: boolean } | null)?.hasStep) history.back()
    if (to.path === '/') {
      if (hasContainer() && !from.matched.length) return { path: '/prestart', replace: true }
      if (!router.hasRoute('home-index')) await allRoutes()
      return { path: router.hasRoute('home-index') ? '/home' : '/rank', query: to.query, replace: true }
    }
    if (to.name === 'not-found') {
      await allRoutes()
      const { name, path, query, hash } = router.resolve(to.fullPath)
      // By its path: what that holds encoded would come out decoded by name, and be lost with the next reload.
      if (name !== 'not-found' && !isOvertaken(to, from)) return { path, query, hash, replace: true }
    }
    if (to.name === 'login' && useLoginStore().isLogin) return passSignIn(to)
    if (useLoginStore().isLogin || to.meta.auth === false || isPreview(to) || (await whenGuestMayBrowse(to)))
      return true
    // Whoever has gone elsewhere meanwhile stays there: the router sees to it.
    if (isOvertaken(to, from)) return true
    // Back leads to where a guest has tapped. A step through the history stands on the refused address already: the sign-in takes its place.
    return { path: '/login', query: { redirect: to.fullPath }, ...(step !== undefined && { replace: true }) }
  })

  /** A page that is loaded anew may ask from which it was opened. */
  async function nameWayBack(): Promise<void> {
    const { back } = (history.state ?? {}) as { back?: string | null }
    if (back && router.resolve(back).name === 'not-found')
      await allRoutes().catch((error: unknown) => console.warn('way back', error))
  }

  const kept = new Map<number, string[]>()
  onSessionChange(() => kept.clear())
  router.afterEach((to, _from, failure) => {
    step = undefined
    if (failure) return
    failedPage.value = undefined
    const position = placeInHistory()
    isOnStep = Boolean((history.state as { isStep?: boolean } | null)?.isStep)
    for (const left of [...kept.keys()]) if (left > position) kept.delete(left)
    kept.set(position, keptNames(to))
    useSysStore().keepAliveList = [...new Set([...kept.values()].flat())]
    quietly(
      'dictionaries',
      whenDrawn()
        .then(() => import('@/common/i18n/dictionaries'))
        .then(({ loadRouteTags }) => loadRouteTags(to.path)),
    )
  })
  router.onError((error: unknown, to, from) => {
    console.error(error)
    if (isOvertaken(to, from)) return
    if (loadAnew()) return
    const {
      currentRoute,
      options: { history: steps },
    } = router
    const { matched, name, fullPath } = currentRoute.value
    // What stands stays: it may hold typed text. Its address comes back as well, or the same link would lead nowhere.
    // Of the container's start nothing is to be seen, and nothing else leads on from there.
    if (!matched.length || name === 'prestart') failedPage.value = to.fullPath
    else {
      if (step === 0 && router.resolve(steps.location).fullPath !== fullPath) steps.go(-1, false)
      toast(t(root.isConnectNetwork ? 'mrl.1065568' : hasContainer() ? 'mrl.offline.downloads' : 'mrl.1065577'))
    }
    step = undefined
  })
}

/** Kept pages are matched by the name of their component, not of their route. */
function keptNames({ matched }: RouteLocationNormalized): string[] {
  return matched
    .filter(({ meta }) => meta.keepAlive)
    .flatMap(({ components }) => {
      const page = components?.default as { name?: string; __name?: string } | undefined
      return page?.name ?? page?.__name ?? []
    })
}
