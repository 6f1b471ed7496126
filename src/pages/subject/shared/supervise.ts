/*
 * Asks through the dispatcher whether the member may study a supervised subject and turns a
 * refusal into an alert. A refusal arrives as a thrown object with a returnCode; whatever is
 * thrown without one goes on to the caller.
 */
import { dispatch } from '@/common/dispatch'
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { isIOS } from '@/common/platform/platform'
import type { SuperviseRefusal } from '@/contracts/subject'

const IOS = 4
const OTHERS = 3

const superviseText: Record<string, { title: string; message: string }> = {
  1: { title: 'mrl.subject.nameAuthenticationFailed', message: 'mrl.subject.nameAuthenticationFailedText' },
  2: { title: 'mrl.subject.studyTimeExceeded', message: 'mrl.subject.studyTimeExceededText' },
}

/** False: the member may not study the subject now, and has been told why. Rejects when nobody could say. */
export async function handleSuperviseSubject(subjectId: string): Promise<boolean> {
  try {
    await dispatch('getSuperviseSubjectConfig', { subjectId, deviceType: isIOS ? IOS : OTHERS })
    return true
  } catch (failure) {
    const { returnCode, returnMsg } = failure as Partial<SuperviseRefusal>
    if (returnCode === undefined) throw failure
    // Codes 1 and 2 have texts of their own; a code such as 3 falls back to the general title and
    // the service's own returnMsg.
    const { title, message } = superviseText[returnCode] ?? { title: 'mrl.105111', message: returnMsg ?? '' }
    await alertBox({ title: t(title), message: t(message), confirmButtonText: t('mrl.105140') })
    return false
  }
}
