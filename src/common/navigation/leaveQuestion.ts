import { onBeforeRouteLeave, onBeforeRouteUpdate, type RouteLocationNormalized } from 'vue-router'
import { useLoginStore } from '@/common/stores/login/login.store'
import { dropMasks } from '../feedback/masked'
import { isCovered } from './backToClose'
import { isEnding, useAppRouter, whenStepIsOver } from './navigation'
import { stepUnderWay } from './steps'
import { useLeft } from './useLeft'

/** Asks before the member leaves the page, once for all that would take them away while the question stands. */
export function useLeaveQuestion(
  ask: (to: RouteLocationNormalized) => Promise<boolean> | boolean,
  /** Whether an address of the same route shows what stands. */
  isSame = (to: RouteLocationNormalized, from: RouteLocationNormalized) => to.path === from.path,
): void {
  let answer: Promise<boolean> | undefined
  let goOn: (() => Promise<void>) | undefined
  let mayStep = false
  const isLeft = useLeft()
  /** Where the member agreed to go. The app may lead on from there, as from "/" to the home. */
  let agreed: unknown
  const isMembers = useLoginStore().isLogin

  const askOnce = (to: RouteLocationNormalized) =>
    (answer ??= Promise.resolve(ask(to))
      .then((isYes) => {
        if (isYes) void goOn?.()
        return isYes
      })
      .finally(() => (answer = goOn = undefined)))

  const guard = async (to: RouteLocationNormalized) => {
    // Whoever has been signed out can't stay.
    if (isEnding() || (isMembers && !useLoginStore().isLogin)) return true
    const step = stepUnderWay()
    // An outside link opens beside the app. And Back first closes what covers the page: the router does that, once the page itself agrees.
    if (to.name === 'jumpOut' || (step !== undefined && step < 0 && isCovered())) return true
    if (agreed && to.redirectedFrom === agreed) return true
    // The question would stand under the mask of what is being sent.
    if (step !== undefined) dropMasks()
    goOn = undefined
    let isYes: boolean | undefined = mayStep
    mayStep = false
    if (!isYes) {
      const answered = askOnce(to)
      isYes = await (step === undefined
        ? answered
        : Promise.race([answered, new Promise<undefined>((resolve) => setTimeout(resolve))]))
    }
    agreed = isYes && to
    // While the question stands the page has its own address again: one more Back would leave the app.
    if (isYes === undefined)
      goOn = async () => {
        await whenStepIsOver()
        // The page may have ended by itself meanwhile: one more step would pass the page before it.
        if (isLeft()) return
        mayStep = true
        if (step) useAppRouter().go(step)
        else await useAppRouter().push(to.fullPath)
      }
    return Boolean(isYes)
  }
  onBeforeRouteLeave(guard)
  // Another page of the same route takes its place.
  onBeforeRouteUpdate((to, from) => isSame(to, from) || guard(to))
}
