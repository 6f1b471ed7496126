import { confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'

/** Takes an application back. What the service refuses has changed meanwhile: the list shows how it stands now. */
export function useWithdraw(withdraw: (id: string) => Promise<boolean>) {
  return useSubmit(async (id: string, reload: () => Promise<void>) => {
    const isSure = await confirmBox({
      title: t('mrl.payment.withdraw'),
      message: t('mrl.115367'),
      confirmButtonText: t('mrl.380253882820988928'),
    })
    if (!isSure) return
    try {
      if (await masked(() => withdraw(id))) toast(t('mrl.390042350321274880'))
      else showFailure(undefined)
    } catch (failure) {
      showFailure(failure)
    }
    await reload()
  })
}
