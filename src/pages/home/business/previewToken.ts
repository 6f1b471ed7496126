import { dispatch } from '@/common/dispatch'
import { openPage, useAppRouter } from '@/common/navigation/navigation'
import { borrowSession, returnSession } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'

/**
 * The designer opens a home with the administrator's token. It serves this preview alone: the phone's own sign-in stays
 * as it is stored and comes back with the next page, and the token leaves the address.
 */
export async function takePreviewToken(query: Record<string, unknown>): Promise<void> {
  const { token, ...rest } = query as Record<string, string>
  borrowSession(`Bearer__${token}`)
  const end = useAppRouter().beforeEach((to) => {
    if (to.name === 'business-home' && to.query.previewFront === '1') return true
    end()
    if (!useLoginStore().isBorrowed) return true
    returnSession(to.fullPath)
    // Nothing more happens in this page.
    return new Promise<never>(() => {})
  })
  await Promise.all([dispatch('showAiEnter', false), openPage({ path: '/business-home', query: { ...rest, previewFront: '1' } }, { replace: true })])
}
