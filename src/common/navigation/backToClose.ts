import { getCurrentInstance, onActivated, onDeactivated, onScopeDispose, watch, type Ref } from 'vue'
import { dropMasks } from '../feedback/masked'
import { isAddressAhead } from './steps'
import { isBehind } from './useLeft'

interface Cover {
  close: () => void
  behind: boolean
}
const covers: Cover[] = []

let laySteps = () => undefined as void
/** The router lays a step before the first cover opens on the page that the app was opened with: there Back would leave the app. */
export const layStepsWith = (own: () => void): void => void (laySteps = own)

/** Whatever covers a page registers here; Back then closes the topmost and stays on the page. */
export function useBackToClose(open: Ref<boolean>, close: () => void): void {
  const cover: Cover = { close, behind: isBehind() }
  const drop = () => {
    const at = covers.indexOf(cover)
    if (at >= 0) covers.splice(at, 1)
  }
  watch(
    open,
    (isOpen) => {
      drop()
      if (!isOpen) return
      // A question asked on leaving must not bring the address back that the member comes from.
      if (!isAddressAhead()) laySteps()
      covers.push(cover)
    },
    { immediate: true, flush: 'sync' },
  )
  if (getCurrentInstance()) {
    // A page opened from inside a popup hides it; Back must leave that page, not close the popup behind it.
    onDeactivated(() => (cover.behind = true))
    onActivated(() => (cover.behind = false))
  }
  onScopeDispose(drop)
}

const topmost = () => [...covers].reverse().find((cover) => !cover.behind)
export const isCovered = (): boolean => Boolean(topmost())

/** Asked by the router's guard on every step back. What the topmost has sent goes on without it. */
export function closeTopmost(): boolean {
  const top = topmost()
  if (!top) return false
  dropMasks()
  top.close()
  return true
}

/** For a page that has to end: whatever covers it goes, also what would rather stay. */
export function closeCovers(): void {
  for (const cover of covers.filter(({ behind }) => !behind).reverse()) {
    // Out of the list first: what closes may be the very reason why the page ends.
    const at = covers.indexOf(cover)
    if (at < 0) continue
    covers.splice(at, 1)
    cover.close()
  }
}
