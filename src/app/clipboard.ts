import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'

const INVITATION = /^\/game\/waitingGame\/1\/[\w-]+\/[\w-]+\/challenger\/(link|qrcode)$/
/** The waiting room of a quiz battle, out of a copied invitation link; anything else is none of our business. */
export function invitationOf(text: string): string | undefined {
  const page = text.split('#')[1]?.trim()
  return page && INVITATION.test(page) ? page : undefined
}

/** Whoever sent an invitation isn't asked to accept it: after a new start it is gone from the clipboard. */
export async function forgetOwnInvitation(): Promise<void> {
  try {
    if (localStorage.getItem('pkInitiator') === '1' && hasContainer()) await dispatch('callHandler', 'clearClipboard')
    localStorage.removeItem('pkInitiator')
  } catch (error) {
    console.warn('clipboard', error)
  }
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
