import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { useLoginStore } from '@/common/stores/login/login.store'

/**
 * The designer opens a home with the administrator's token. It serves this page load alone: the phone's own sign-in stays
 * as it is stored, and the token leaves the address.
 */
export async function takePreviewToken(query: Record<string, unknown>): Promise<void> {
  const { token, ...rest } = query as Record<string, string>
  useLoginStore().$patch({ authorization: `Bearer__${token}`, isLogin: true })
  await Promise.all([dispatch('showAiEnter', false), openPage({ path: '/business-home', query: { ...rest, previewFront: '1' } }, { replace: true })])
}
