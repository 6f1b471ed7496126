import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'

/** The waiting room of a quiz battle, out of a copied invitation link; anything else is none of our business. */
export function invitationOf(text: string): string | undefined {
  const page = text.split('#')[1]
  return page?.includes('/waitingGame') && page.split('/').length === 8 ? page : undefined
}

/** Offers a quiz-battle invitation that the member has copied. The clipboard's content is nobody's log entry. */
export async function checkClipboard(): Promise<void> {
  if (!hasContainer()) return
  try {
    const text = await dispatch('callHandler', 'getClipboardContent')
    const page = !localStorage.getItem('pkInitiator') && typeof text === 'string' && invitationOf(text)
    if (!page) return
    const { showGameDialog } = await import('@/components/social/GameModalDialog/showGameDialog')
    const answer = showGameDialog({ message: t('mrl.294309318910676992'), type: 'pk' })
    await dispatch('callHandler', 'clearClipboard')
    if ((await answer) === 'confirm') await openPage(page)
  } catch (error) {
    console.warn('clipboard', error)
  }
}
