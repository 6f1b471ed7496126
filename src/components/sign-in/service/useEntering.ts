import { shallowRef, useTemplateRef, type ShallowRef } from 'vue'
import { useLeft } from '@/common/navigation/useLeft'
import { leaveSignIn, startSession } from '@/common/session/session'
import type { AuthToken } from '@/common/identity/session.types'
import { codeOf } from '@/common/request/failure'
import { CODE_TOO_OFTEN, isSpentCode, note, showCodeFailure, showSignInFailure } from './failure'
import {
  doSecondaryLoginAction,
  getDynamicPwdAction,
  isSecondFactor,
  type SecondFactor,
  type SignInAnswer,
} from './signIn.api'

/** How somebody asked to come in. */
export interface LoginData {
  /** Empty for messengers. */
  username: string
  company_name: string
}

/** What to tell the member, and at which field. */
export interface Wrong {
  field: 'username' | 'password' | 'captcha' | 'code'
  key: string
}

/** One tab of the sign-in page. */
export interface WayIn {
  /** Asked before anything is sent. */
  whatIsMissing: (by: LoginData) => Wrong | undefined
  login: (by: LoginData) => Promise<SignInAnswer>
}

export interface SecondaryVerification {
  /** Starts the wait until the next code. */
  turnOnTimer: (seconds: number) => void
  /** Offers a new code in place of the one that no longer counts. */
  showReGetDynamicPwd: () => void
}

export interface Entering {
  /** The popup is open while there is one; the page gives it the ref "secondaryVerification". */
  secondaryVerificationData: ShallowRef<SecondFactor | undefined>
  /** A token begins the session, anything else the second step. */
  enter: (answer: SignInAnswer, by: LoginData) => Promise<void>
  getDynamicPwd: () => Promise<void>
  submitSecondaryVerification: (value: string) => Promise<void>
}

const USUAL_WAIT = 60
/** The server no longer knows the sign-in that waited for its second factor. */
const TOO_LATE = 90152
/** Sends a code to the phone. Resolves with the seconds until the next one may be asked for; 0: none was sent, and the member knows why. */
export async function sendCode(request: Parameters<typeof getDynamicPwdAction>[0]): Promise<number> {
  try {
    const time = Number((await getDynamicPwdAction(request)).time)
    if (!(time <= 0)) return time || USUAL_WAIT
    note(CODE_TOO_OFTEN)
  } catch (failure) {
    showCodeFailure(failure)
  }
  return 0
}

/** Where all sign-in requests of this area lead: into the session, or first to the second factor. */
export function useEntering(): Entering {
  const secondaryVerificationData = shallowRef<SecondFactor>()
  const popup = useTemplateRef<SecondaryVerification>('secondaryVerification')
  let loginData: LoginData = { username: '', company_name: '' }
  const isLeft = useLeft()

  async function begin(token: AuthToken): Promise<void> {
    // Whoever went Back while the answer was on its way has given up signing in.
    if (isLeft()) return
    const { username, company_name } = loginData
    // The settings load on the way; a failure is told on whatever page stands then.
    void startSession(token, { name: username, companyName: username && company_name })
    await leaveSignIn()
  }

  async function enter(answer: SignInAnswer, by: LoginData): Promise<void> {
    loginData = by
    if (isSecondFactor(answer)) secondaryVerificationData.value = by.username ? answer : { ...answer, changeUrl: true }
    else await begin(answer)
  }

  async function getDynamicPwd(): Promise<void> {
    const seconds = await sendCode({
      ...loginData,
      factorMark: secondaryVerificationData.value?.factorMark,
      factorLogin: true,
    })
    if (!seconds) return
    popup.value?.turnOnTimer(seconds)
    note('mrl.213444908328030208')
  }

  async function submitSecondaryVerification(value: string): Promise<void> {
    const { factorMark, factorType, changeUrl } = secondaryVerificationData.value!
    const isCode = String(factorType) === '0'
    if (!value.trim()) return note(isCode ? 'mrl.101699' : 'mrl.1068220')
    try {
      const token = await doSecondaryLoginAction({
        params: { factorMark, factorType, changeUrl, [isCode ? 'dynamicPassword' : 'pword']: value },
        loginData: { ...loginData },
      })
      secondaryVerificationData.value = undefined
      if (!changeUrl)
        for (const key of ['recognition_companyName', 'congnition_login_type']) localStorage.removeItem(key)
      await begin(token)
    } catch (failure) {
      if (isSpentCode(failure)) popup.value?.showReGetDynamicPwd()
      if (codeOf(failure) === TOO_LATE) secondaryVerificationData.value = undefined
      showSignInFailure(failure)
    }
  }
  return { secondaryVerificationData, enter, getDynamicPwd, submitSecondaryVerification }
}
