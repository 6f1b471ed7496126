import { onScopeDispose } from 'vue'
import { onSessionChange } from '@/common/identity/forget'
import { quietly } from '@/common/quietly'
import type { MrlPaaS } from '@/contracts/lowCode'
import { usePage } from './page'

/** The renderer's global, made by whoever needs it first. */
export const mrlPaaS = (): MrlPaaS => (window.mrlPaaS ??= {})

// Functions and values of the last member's pages.
onSessionChange(() => {
  for (const key of Object.keys(mrlPaaS())) if (key !== 'setting') delete window.mrlPaaS![key]
})

type HookMap = 'resetTable' | 'toggleList' | 'switchCompMode' | 'resetTree'
type Hook<Name extends HookMap> = NonNullable<NonNullable<MrlPaaS[Name]>[string]>

export const hookKey = (page: { pageId: string; vuexNameSpace: string }, uid: string): string =>
  `${page.pageId}-${page.vuexNameSpace}-${uid}`

/** Lists of a page load again, each where it stands. Nothing was sent: what has been entered in their cards stays. */
export function reloadLists(page: { pageId: string; vuexNameSpace: string }): void {
  for (const [key, reload] of Object.entries(mrlPaaS().resetTable ?? {}))
    if (key.startsWith(hookKey(page, ''))) quietly('list of a page', () => reload?.('refresh', {}))
}

/** A list or tree lets actions of its page reload it, tick it, or switch its mode, for as long as it lives. */
export function useHook<Name extends HookMap>(name: Name, uid: string, hook: Hook<Name>): void {
  const key = hookKey(usePage(), uid)
  const hooks = (mrlPaaS()[name] ??= {}) as Record<string, unknown>
  hooks[key] = hook
  onScopeDispose(() => {
    if (hooks[key] === hook) delete hooks[key]
  })
}
