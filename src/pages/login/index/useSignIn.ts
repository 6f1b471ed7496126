import { computed, reactive, ref, watch, type ComputedRef, type Ref } from 'vue'
import { formValidators } from '@/common/format/validators'
import { getLearnPlatform } from '@/common/session/session'
import { useCaptcha } from '@/common/session/signIn/captcha'
import { codeOf, showSignInFailure } from '@/common/session/signIn/failure'
import { accountLogin, dynamicLogin, type SignInAnswer } from '@/common/session/signIn/signIn.api'
import { useCountdown } from '@/components/Agreement/useCountdown'
import { useSubmit } from '@/components/Popup/useSubmit'
import { note, sendCode, type LoginData } from './useEntering'

/** From so many failed sign-ins on the captcha is asked for; the count begins with 1. */
const LOGIN_ERROR_COUNT = 5

interface Options {
  enter: (answer: SignInAnswer, by: LoginData) => Promise<void>
  /** Any account may get a code, not only a phone number. */
  displayDynamic: () => boolean
  /** The tenant wants the captcha every time. */
  accountLoginCaptcha: () => boolean
  /** What else may follow a refusal; true: it has been told. */
  onRefused: (failure: unknown) => boolean
}

interface SignIn {
  form: { username: string; pword: string; dMsgCode: string }
  companyname: Ref<string>
  captcha: Ref<string>
  changeCaptcha: () => Promise<void>
  showCaptcha: ComputedRef<boolean>
  /** Until the next code may be asked for. */
  seconds: Ref<number>
  dynamicPwdSended: Ref<boolean>
  isAsking: Ref<boolean>
  getDynamicPwd: () => Promise<void>
  isSubmit: Ref<boolean>
  submit: (field: 'account' | 'dynamicCode') => Promise<void>
}

/** Signing in by account and password, or by a code sent to the phone. */
export function useSignIn({ enter, displayDynamic, accountLoginCaptcha, onRefused }: Options): SignIn {
  const form = reactive({ username: '', pword: '', dMsgCode: '' })
  const companyname = ref(getLearnPlatform().companyName)
  const login_error_count = ref(1)
  const dynamicPwdSended = ref(false)
  const { seconds, start, stop } = useCountdown()
  const { captcha, captchaKey, changeCaptcha } = useCaptcha('captchaImg', () => companyname.value)
  const showCaptcha = computed(() => accountLoginCaptcha() || login_error_count.value >= LOGIN_ERROR_COUNT)
  watch(showCaptcha, (isShown) => {
    if (isShown) void changeCaptcha()
  }, { immediate: true })

  const loginData = (): LoginData => ({ username: form.username.trim(), company_name: companyname.value.trim() })

  /** The first text that is missing or wrong, as the key of what to say about it. */
  function whatIsWrong(field: 'account' | 'dynamicCode', hasCode: boolean): string | undefined {
    const { username, company_name } = loginData()
    if (!company_name) return 'mrl.101608'
    if (field === 'account') {
      if (!username) return 'mrl.258756720967421952'
      if (!form.pword) return 'mrl.1068220'
      return showCaptcha.value && !captcha.value.trim() ? 'mrl.101699' : undefined
    }
    if (!username) return displayDynamic() ? 'mrl.258756720967421952' : 'mrl.1065698'
    if (!displayDynamic() && !formValidators.phone.fn(username)) return 'mrl.258764019098324992'
    return hasCode && !form.dMsgCode.trim() ? 'mrl.101699' : undefined
  }

  const { isSubmitting: isAsking, submit: getDynamicPwd } = useSubmit(async () => {
    const wrong = whatIsWrong('dynamicCode', false)
    if (wrong) return note(wrong)
    const wait = await sendCode(loginData())
    if (!wait) return
    dynamicPwdSended.value = true
    start(wait)
  })

  async function send(field: 'account' | 'dynamicCode'): Promise<void> {
    const wrong = whatIsWrong(field, true)
    if (wrong) return note(wrong)
    const by = loginData()
    try {
      await enter(field === 'account'
        ? await accountLogin({ ...by, pword: form.pword, ...(showCaptcha.value && { captcha: captcha.value.trim(), captchaKey: captchaKey.value }) })
        : await dynamicLogin({ ...by, dynamicPassword: form.dMsgCode.trim() }), by)
    } catch (failure) {
      refused(field, failure)
    }
  }

  function refused(field: 'account' | 'dynamicCode', failure: unknown): void {
    if (field === 'dynamicCode' && [90151, 90146].includes(codeOf(failure))) stop()
    if (field === 'account' && codeOf(failure)) {
      const had = showCaptcha.value
      login_error_count.value = (failure as { body: { needCaptcha?: boolean } }).body.needCaptcha ? LOGIN_ERROR_COUNT : login_error_count.value + 1
      // Each picture is good for one try.
      if (had) void changeCaptcha()
    }
    if (!onRefused(failure)) showSignInFailure(failure)
  }
  const { isSubmitting: isSubmit, submit } = useSubmit(send)

  return { form, companyname, captcha, changeCaptcha, showCaptcha, seconds, dynamicPwdSended, isAsking, getDynamicPwd, isSubmit, submit }
}
