import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import type { PositionInfo } from './nextPlace'

const FINISHED = 2

/** The phone's own dialog, over a player that may fill the screen: the member may hear a section that isn't finished once more. */
export async function wantsAgain(position: PositionInfo | undefined): Promise<boolean> {
  const { cursection, nextchapter } = position ?? {}
  if (!nextchapter || cursection?.finishStatus === FINISHED || nextchapter.learnSequence === 1 || !hasContainer())
    return false
  return (
    (await dispatch('callHandler', 'appPopupView', {
      message: t('mrl.202439'),
      cancleBtnText: t('mrl.202440'),
      confirmBtnText: t('mrl.202441'),
    })) === 'confirm'
  )
}
