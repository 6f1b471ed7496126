import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'

/** The phone's scanner, for the code that the class's manager shows. Other codes are not for this place. */
export async function scanSignIn(): Promise<void> {
  try {
    const scanned = await dispatch('scanQRCode')
    if (scanned) await dispatch('scanSuc', scanned)
  } catch (failure) {
    showFailure(failure)
  }
}
