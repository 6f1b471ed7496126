import { root } from '../root'
import { keepStored } from '../stored'
import { whenStepIsOver } from './navigation'

const LOADED_ANEW = 'loadedAnewAt'
let isUnderWay = false

/**
 * After a release the code that isn't loaded yet is gone for good: the app begins anew on the page in front. False where
 * there was none, where nothing would come at all, or where this has just been tried: an old start page that some cache
 * still hands out would load for ever.
 */
export function loadAnew(): boolean {
  if (isUnderWay) return true
  if (!window.isOutdated || !root.isConnectNetwork || Date.now() - Number(sessionStorage.getItem(LOADED_ANEW)) < 60_000)
    return false
  keepStored(LOADED_ANEW, String(Date.now()), sessionStorage)
  isUnderWay = true
  void whenStepIsOver().then(() => location.reload())
  return true
}
