import { inject } from 'vue'
import { routerKey } from 'vue-router'

/** Whether the page stands inside the home frame, which has a header of its own. Asked once: a page never changes its place. */
export function useHomeMode(): boolean {
  const matched = inject(routerKey, undefined)?.currentRoute.value.matched ?? []
  return matched.length > 1 && matched[0]?.name === 'home'
}
