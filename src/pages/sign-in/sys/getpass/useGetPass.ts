/*
 * Leads a member who forgot the password from naming the account to a new password, with `step`
 * deciding what the one button does. The answer to the first request is kept in `userData` and
 * decides between phone and mail; `proof()` builds the following requests from it and from `host`,
 * so both have to be set before a proof is asked for. A phone code that is accepted yields `otp`,
 * which the reset sends along and then drops. Input is checked before a request goes out, and
 * failures are told here instead of being thrown to the page.
 */
import { computed, reactive, ref, type ComputedRef, type Ref } from 'vue'
import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'
import { getLearnPlatform } from '@/common/session/session'
import { codeOf } from '@/common/request/failure'
import { isSpentCode, note, showSignInFailure, tableMessage, tell } from '@/components/sign-in/service/failure'
import { getWebConfByKeyAction } from '@/components/sign-in/service/signIn.api'
import { settings } from '@/common/settings/site'
import { useCountdown } from '@/components/sign-in/fields/useCountdown'
import { useWrongField } from '@/components/sign-in/fields/useWrongField'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import {
  confirmMemberAction,
  getMsgCodeAction,
  resetPasswordAction,
  validEmailLinkAction,
  validPhoneCodeAction,
  type FoundMember,
  type Proof,
} from './getpass.api'

const VALID_TYPE = { phone: 'phoneNumber', email: 'email' } as const
const WAIT = 60

interface GetPass {
  /** 1 who, 2 proof, 3 the new password, 4 done. */
  step: Ref<1 | 2 | 3 | 4>
  /**
   * Grouped by the step that reads it: `confirm` at 1, `valid` at 2, `reset` at 3.
   */
  formData: {
    confirm: { companyName: string; name: string; captcha: string; captchaKey: string }
    valid: { captcha: string }
    reset: { newPword: string; confirmPwd: string }
  }
  isByEmail: ComputedRef<boolean>
  /** The masked number or address. */
  getPassTypeText: ComputedRef<string>
  seconds: Ref<number>
  isBusy: ComputedRef<boolean>
  /** What the step's button does; resolves with false when a new captcha is due. */
  next: () => Promise<void>
  getMsgCode: () => Promise<void>
  errorOf: ReturnType<typeof useWrongField>['errorOf']
  clear: () => void
}

/** The road to a new password: name the account, prove that it is yours, choose the password. */
export function useGetPass({
  cname,
  changeCaptcha,
  isStrongEnough,
}: {
  cname: string
  changeCaptcha: () => void
  isStrongEnough: () => boolean
}): GetPass {
  const step = ref<1 | 2 | 3 | 4>(1)
  const formData = reactive({
    confirm: { companyName: cname, name: '', captcha: '', captchaKey: '' },
    valid: { captcha: '' },
    reset: { newPword: '', confirmPwd: '' },
  })
  const userData = ref<FoundMember>({ id: '' })
  const subjectiveType = ref<string>(VALID_TYPE.phone)
  const isByEmail = computed(() => subjectiveType.value === VALID_TYPE.email)
  const { seconds, start, stop } = useCountdown()
  const { mark, errorOf, clear } = useWrongField()
  /** Proves at the reset that the code was right; without one nothing is sent. */
  let otp = ''
  let host = ''

  const companyName = () => formData.confirm.companyName.trim()
  // Built anew at each call, because the member, the way of proof and `host` become known only
  // after setup.
  const proof = (): Proof => ({
    userid: userData.value.id,
    organization_id: userData.value.organizationId ?? '',
    verificationType: subjectiveType.value,
    key: host,
    companyName: companyName(),
  })

  /** Messages lead back to the tenant's own site. */
  async function websiteHost(): Promise<void> {
    // The default steps in only for an undefined id; an empty one from the answer is used as it
    // is.
    const { organizationId = window.companyId || getLearnPlatform().companyId } = userData.value
    try {
      const { value } = await getWebConfByKeyAction({
        oid: `WEBSITE_HOST&organizationId=${encodeURIComponent(organizationId)}`,
      })
      host = value || settings().global.hostName
    } catch (failure) {
      // The failure ends here, so `confirmMember` still goes on to the proof, with `host` as it
      // was before.
      tell(t('mrl.101713') + tableMessage(failure))
    }
  }

  async function confirmMember(): Promise<void> {
    const { name, captcha, captchaKey } = formData.confirm
    // These three checks return before the `try`, so a field left empty costs no request and keeps
    // the captcha on show.
    if (!companyName()) return mark('company', t('mrl.101608'))
    if (!name.trim()) return mark('username', t('mrl.258756720967421952'))
    if (!captcha.trim()) return mark('captcha', t('mrl.captcha.text'))
    try {
      const member = (userData.value = await confirmMemberAction({
        companyName: companyName(),
        name: name.trim(),
        captcha: captcha.trim(),
        ...(captchaKey && { captchaKey }),
      }))
      // With neither number nor address there is nothing to prove by, so the member stays at step
      // 1; the `finally` still changes the captcha.
      if (!member.phoneNumber && !member.email) return note('mrl.1073588')
      // Has to come before the link is requested, since `proof()` puts `host` into that request.
      await websiteHost()
      const isChosen = member.tempField === VALID_TYPE.email
      // Mail needs an address, and then either the server's choice or a missing number. With both
      // present and `tempField` "phoneNumber" it is the phone; with an empty number it is mail
      // whatever `tempField` says.
      subjectiveType.value = member.email && (isChosen || !member.phoneNumber) ? VALID_TYPE.email : VALID_TYPE.phone
      // When the server itself chose mail, the link goes out at once and success leads straight to
      // step 3. When mail is merely what is left, step 2 comes first and its button sends the
      // link.
      if (isByEmail.value && isChosen) await validEmailLink()
      else step.value = 2
    } catch (failure) {
      if (codeOf(failure) === 90130) note('mrl.1068107')
      else showSignInFailure(failure)
    } finally {
      // Reached after success and failure alike, so no further try is made with a captcha that was
      // already sent.
      changeCaptcha()
    }
  }

  const { isSubmitting: isAsking, submit: getMsgCode } = useSubmit(async () => {
    try {
      await getMsgCodeAction({ ...proof(), phoneNumber: userData.value.phoneNumber ?? '' })
      // Begins after the request has succeeded; one that fails starts no wait.
      start(WAIT)
    } catch (failure) {
      if (codeOf(failure) === 90130) note('mrl.1068107')
      else tell(t('mrl.101713') + tableMessage(failure))
    }
  })

  async function validPhoneCode(): Promise<void> {
    if (!formData.valid.captcha.trim()) return mark('code', t('mrl.101699'))
    try {
      otp = (
        await validPhoneCodeAction({
          userid: userData.value.id,
          verificationCode: formData.valid.captcha.trim(),
          companyName: companyName(),
        })
      ).otp
      step.value = 3
    } catch (failure) {
      // A spent code can't be corrected, so its countdown ends and the field is emptied. After
      // other failures the typed code stays for the member to mend.
      if (isSpentCode(failure)) {
        stop()
        formData.valid.captcha = ''
      }
      showSignInFailure(failure)
    }
  }

  async function validEmailLink(): Promise<void> {
    try {
      await validEmailLinkAction({ ...proof(), email: userData.value.email ?? '' })
      step.value = 3
    } catch (failure) {
      showSignInFailure(failure)
    }
  }

  // Returns false so that a check can tell, mark and refuse in a single `return`.
  function wrong(field: string, text: string): false {
    tell(text)
    mark(field, text)
    return false
  }
  function isResetReady(): boolean {
    const { newPword, confirmPwd } = formData.reset
    // An empty password passes by this check and gets its own message in the next one, instead of
    // being told that its form is wrong.
    if (newPword && !formValidators.password.fn(newPword))
      return wrong('password', t('mrl.1065717') + formValidators.password.message)
    if (!newPword) return wrong('password', t('mrl.1065716'))
    // An empty repetition and a differing one share the field but not the text: "" gives 101702, a
    // mismatch 101703.
    if (!confirmPwd || newPword !== confirmPwd) return wrong('repeat', t(confirmPwd ? 'mrl.101703' : 'mrl.101702'))
    return isStrongEnough()
  }

  async function resetPassword(): Promise<void> {
    if (!otp || !isResetReady()) return
    try {
      // Loaded when it is needed, and inside the `try`, so that a cipher that fails to load is
      // told like a failed reset.
      const { encrypt } = await import('@/common/platform/cipher')
      await resetPasswordAction({ otp, newPword: encrypt(formData.reset.newPword), companyName: companyName() })
      // Dropped only after success: a failed reset can be tried again with the same key, a
      // finished one can't be sent twice.
      otp = ''
      Object.assign(formData.reset, { newPword: '', confirmPwd: '' })
      step.value = 4
    } catch (failure) {
      tell(`${t('mrl.101716')} ${tableMessage(failure)}`.trim())
    }
  }

  // Step 4 ends up in `resetPassword` too, where the emptied `otp` stops it before a request.
  const { isSubmitting, submit: next } = useSubmit(() => {
    if (step.value === 1) return confirmMember()
    if (step.value === 2) return isByEmail.value ? validEmailLink() : validPhoneCode()
    return resetPassword()
  })
  return {
    step,
    formData,
    isByEmail,
    seconds,
    getMsgCode,
    next,
    errorOf,
    clear,
    getPassTypeText: computed(() => (isByEmail.value ? userData.value.email : userData.value.phoneNumber) ?? ''),
    isBusy: computed(() => isSubmitting.value || isAsking.value),
  }
}
