import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { readText } from '@/common/stored'
import type { QrBusiness } from '@/contracts/device'

/** The phone's scanner, for the code that the class's manager shows. Other codes, such as those that sign a computer in, are not for this place. */
export async function scanSignIn(): Promise<void> {
  try {
    const scanned = await dispatch('scanQRCode')
    if (!scanned) return
    const [text, record] =
      typeof scanned === 'string'
        ? [scanned, readText<Partial<QrBusiness> | undefined>(scanned, undefined)]
        : ['', scanned]
    if (text.includes('qrScan') || record?.businessType !== undefined) await dispatch('scanSuc', scanned)
    else toast(t('mrl.classes.otherCode'))
  } catch (failure) {
    showFailure(failure)
  }
}
