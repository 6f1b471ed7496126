import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { getModuleCoverUrlNotCDN } from '@/common/settings/addresses'

/** Into the phone's album; the container fetches the picture itself. */
export async function savePhoto(src: string): Promise<void> {
  const address = getModuleCoverUrlNotCDN(src)
  try {
    await masked(() => dispatch('startPlugin', 'saveImageByUrl', { androidParams: address, iosParams: address }))
    toast(t('mrl.105104'))
  } catch (failure) {
    console.warn('save picture', failure)
    toast(t('mrl.105105'))
  }
}
