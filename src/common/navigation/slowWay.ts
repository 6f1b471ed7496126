import { isNavigationFailure, NavigationFailureType, type Router } from 'vue-router'
import { toastUntil } from '../feedback/feedback'
import { t } from '../i18n/i18n'
import { useSysStore } from '../stores/sys/sys.store'
import { isOvertaken } from './steps'

const PATIENCE = 1000

/** The code of the next page may be long on its way: a note says so until it stands, or the member would tap again. */
export function tellSlowWay(router: Router): void {
  let timer: ReturnType<typeof setTimeout> | undefined
  let endNote: (() => void) | undefined
  function stop(): void {
    clearTimeout(timer)
    endNote?.()
    endNote = undefined
  }
  // Questions on leaving a page are asked before.
  router.beforeEach((_to, from) => {
    stop()
    // Before the first page, and under the loading mask, that is seen anyway.
    if (from.matched.length)
      timer = setTimeout(() => {
        if (!useSysStore().loading) endNote = toastUntil(t('mrl.1065570'))
      }, PATIENCE)
  })
  router.afterEach((_to, _from, failure) => {
    // Another page was chosen meanwhile: that one is still on its way.
    if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) stop()
  })
  router.onError((_error, to, from) => isOvertaken(to, from) || stop())
}
