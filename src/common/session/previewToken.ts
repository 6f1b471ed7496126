import type { RouteLocationNormalized } from 'vue-router'
import { dispatch } from '@/common/dispatch'
import { openPage, useAppRouter } from '@/common/navigation/navigation'
import { useLoginStore } from '@/common/stores/login/login.store'
import { borrowSession, returnSession } from './session'

/**
 * The designer opens a page with the administrator's token. It serves this preview alone: the phone's own sign-in stays
 * as it is stored and comes back with the next page, and the token leaves the address.
 */
export async function takePreviewToken(
  path: string,
  query: Record<string, unknown>,
  isPreview: (to: RouteLocationNormalized) => boolean,
): Promise<void> {
  const { token, ...rest } = query as Record<string, string>
  borrowSession(`Bearer__${token}`)
  const end = useAppRouter().beforeEach((to) => {
    if (isPreview(to)) return true
    end()
    if (!useLoginStore().isBorrowed) return true
    returnSession(to.fullPath)
    // Nothing more happens in this page.
    return new Promise<never>(() => {})
  })
  await Promise.all([dispatch('showAiEnter', false), openPage({ path, query: rest }, { replace: true })])
}
