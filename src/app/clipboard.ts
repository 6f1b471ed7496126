import { dispatch } from '@/common/dispatch'
import { confirmBox } from '@/common/feedback/feedback'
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
    const answer = confirmBox({ message: t('mrl.294309318910676992'), confirmButtonText: t('mrl.294310764246863872') })
    await dispatch('callHandler', 'clearClipboard')
    if (await answer) await openPage(page)
  } catch (error) {
    console.warn('clipboard', error)
  }
}
