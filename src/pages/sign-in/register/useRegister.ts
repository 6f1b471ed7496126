/*
 * Holds the state of the registration page and leads both roads to an account. registerByAccount
 * sends the form; authByThird asks a messenger first and then opens the sheet behind
 * showBindPhotoEmail, with registered and callbackAuthByThirdFail returned for its outcome.
 * Refusals of both roads meet in refused, which picks prompt, dialog, message or sheet by the
 * code. loginImmediate follows the prompt and learns from registerData in the login store which
 * road was taken.
 */
import { reactive, ref, shallowRef, type Ref, type ShallowRef } from 'vue'
import { officialUseRegisterLoginApi, registerApi, type RegisterAnswer } from '@/common/api/register.api'
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { HttpFailure } from '@/common/request/http.types'
import { useLeft } from '@/common/navigation/useLeft'
import { backToSignIn, getLearnPlatform, toLogin } from '@/common/session/session'
import { codeOf, isRefused } from '@/common/request/failure'
import { isSpentCode, note, showSignInFailure } from '@/components/sign-in/service/failure'
import { askMessenger, thirdAuthFields, type Messenger } from '@/components/sign-in/service/messengers'
import { settings } from '@/common/settings/site'
import { useLoginStore } from '@/common/stores/login/login.store'

/** Known here already: one tap signs the account in. */
const REGISTERED = [90155, 90156]
/**
 * Brings the prompt on the messenger road only; registerByAccount doesn't count it as known.
 */
const REGISTERED_BY_MESSENGER = 90916
/** The account is there, but signing in is up to its owner. */
const TO_LOGIN = [90166, 90510]
/**
 * The one refusal that also opens the sheet for further details.
 */
const UNFINISHED = 10034
/** The sign-in that was offered can't be completed. */
const NO_LOGIN = [90110, 90111, 90116, 90152]

interface Register {
  /** `pword` takes the code that was sent. */
  formData: { userName: string; pword: string; captcha: string; captchaKey: string }
  /**
   * Set anew by each failure of registerByAccount; a success leaves it alone.
   */
  showCaptcha: Ref<boolean>
  /** The last answer or refusal, for the sheet that follows it. */
  registerRes: ShallowRef<RegisterAnswer | HttpFailure | undefined>
  showImproveInfo: Ref<boolean>
  showBindPhotoEmail: Ref<boolean>
  alreadyExitModal: Ref<boolean>
  registerByAccount: () => Promise<void>
  authByThird: (method: Messenger) => Promise<void>
  registered: (answer: RegisterAnswer) => void
  /**
   * 90155 and 90156 bring no prompt on this road, only 90916 does.
   */
  callbackAuthByThirdFail: (failure: unknown) => void
  loginImmediate: () => Promise<void>
}

/** The roads to an account: by phone number or e-mail address, and through a messenger. */
export function useRegister({
  changeCaptcha,
  endCountdown,
}: {
  /**
   * Called only while the captcha field is already on show.
   */
  changeCaptcha: () => void
  /**
   * Called when the sent code is spent, so that another can be asked for without waiting.
   */
  endCountdown: () => void
}): Register {
  const formData = reactive({ userName: '', pword: '', captcha: '', captchaKey: '' })
  const showCaptcha = ref(false)
  const registerRes = shallowRef<RegisterAnswer | HttpFailure>()
  const showImproveInfo = ref(false)
  const showBindPhotoEmail = ref(false)
  const alreadyExitModal = ref(false)
  const isLeft = useLeft()
  // A function, so that company and client id are read at each request and not once at setup.
  const client = () => ({
    companyId: getLearnPlatform().companyId,
    clientType: 2,
    clientId: settings().global.client_id,
    encrypt: true,
  })

  // Opens the sheet whatever status the answer has; registerRes is filled first, so the sheet
  // finds this answer and not an older one.
  function registered(answer: RegisterAnswer): void {
    registerRes.value = answer
    showBindPhotoEmail.value = false
    showImproveInfo.value = true
  }

  /** What both roads do about a refusal; `known`: the codes of an account that may sign in at once. */
  function refused(failure: unknown, known: readonly number[]): void {
    // 10034 is in none of the lists, so it passes through showSignInFailure and then opens the
    // sheet below. A code in known wins over TO_LOGIN.
    const code = codeOf(failure)
    registerRes.value = failure as HttpFailure
    if (known.includes(code)) alreadyExitModal.value = true
    else if (TO_LOGIN.includes(code)) {
      // Not awaited: refused returns while the dialog is still open, and the way to sign-in starts
      // when it is confirmed.
      void alertBox({ message: t('mrl.261375681072599040'), confirmButtonText: t('mrl.255529345592987648') }).then(
        backToSignIn,
      )
    } else showSignInFailure(failure)
    if (code !== UNFINISHED) return
    showBindPhotoEmail.value = false
    showImproveInfo.value = true
  }

  function callbackFail(failure: unknown): void {
    // Has to be read before the next line overwrites it, or a field that just appeared couldn't be
    // told from one already there.
    const wasShown = showCaptcha.value
    showCaptcha.value = Boolean((failure as HttpFailure).body?.extend?.showCaptcha)
    // A field that only now appears asks for its first picture by itself.
    if (showCaptcha.value && wasShown) changeCaptcha()
    // A refused code is emptied, except for an account that exists, because loginImmediate sends
    // the same code again. A failure that is no refusal keeps it too, so the member can simply try
    // once more.
    if (isRefused(failure) && !REGISTERED.includes(codeOf(failure))) formData.pword = ''
    refused(failure, REGISTERED)
  }
  const callbackAuthByThirdFail = (failure: unknown) => refused(failure, [REGISTERED_BY_MESSENGER])

  async function registerByAccount(): Promise<void> {
    // Comes before the request, since loginImmediate chooses its fields by this method; the empty
    // authCode and nickname replace what a messenger tried earlier may have left.
    useLoginStore().SET_REGISTER_DATA({ fromPage: 'register', method: 'dynamicPwd', authCode: '', nickname: '' })
    try {
      // Only the copy that is sent gets trimmed; the fields of client() come last and win over the
      // form's.
      registered(await registerApi({ ...formData, userName: formData.userName.trim(), ...client() }))
    } catch (failure) {
      if (isSpentCode(failure)) endCountdown()
      callbackFail(failure)
    }
  }

  async function authByThird(method: Messenger): Promise<void> {
    try {
      await askMessenger(method, 'register')
      showBindPhotoEmail.value = true
    } catch (failure) {
      // These two rejections are plain values without an error code, so they are sorted out before
      // refused looks for one.
      if (failure === 'unconfig') note('mrl.263167477729595392')
      else if (failure === undefined) note('mrl.login.noMessenger')
      else callbackAuthByThirdFail(failure)
    }
  }

  async function loginImmediate(): Promise<void> {
    const { method } = useLoginStore().registerData
    // On the messenger road name and code go out empty, and the account has to be told by
    // thirdAuthFields.
    const isByAccount = method === 'dynamicPwd'
    try {
      const tokenMap = await officialUseRegisterLoginApi({
        userName: isByAccount ? formData.userName.trim() : '',
        pword: isByAccount ? formData.pword : '',
        ...client(),
        ...thirdAuthFields(),
      })
      alreadyExitModal.value = false
      // The answer may come after the member has left the page; going on would then pull them away
      // from where they are.
      if (!isLeft()) await toLogin({ name: '', tokenMap })
    } catch (failure) {
      // After other failures the prompt stays open for another tap.
      if (NO_LOGIN.includes(codeOf(failure))) alreadyExitModal.value = false
      showSignInFailure(failure)
    }
  }
  return {
    formData,
    showCaptcha,
    registerRes,
    showImproveInfo,
    showBindPhotoEmail,
    alreadyExitModal,
    registerByAccount,
    authByThird,
    registered,
    callbackAuthByThirdFail,
    loginImmediate,
  }
}
