import { computed, ref, type ComputedRef, type Ref } from 'vue'
import { codeOf } from '@/common/request/failure'
import { accountLogin, type SignInAnswer } from '@/components/sign-in/service/signIn.api'
import type { LoginData, WayIn, Wrong } from '@/components/sign-in/service/useEntering'

/** From so many failed sign-ins on the captcha is asked for; the count begins with 1. */
const LOGIN_ERROR_COUNT = 5

interface Account extends WayIn {
  pword: Ref<string>
  captcha: Ref<string>
  captchaKey: Ref<string>
  showCaptcha: ComputedRef<boolean>
}

/** Signing in by account and password. `accountLoginCaptcha`: the tenant wants the captcha every time. */
export function useAccount(accountLoginCaptcha: () => boolean): Account {
  const pword = ref('')
  const captcha = ref('')
  const captchaKey = ref('')
  const login_error_count = ref(1)
  const showCaptcha = computed(() => accountLoginCaptcha() || login_error_count.value >= LOGIN_ERROR_COUNT)

  function whatIsMissing({ username }: LoginData): Wrong | undefined {
    if (!username) return { field: 'username', key: 'mrl.258756720967421952' }
    if (!pword.value) return { field: 'password', key: 'mrl.1068220' }
    return showCaptcha.value && !captcha.value.trim() ? { field: 'captcha', key: 'mrl.captcha.text' } : undefined
  }

  async function login(by: LoginData): Promise<SignInAnswer> {
    try {
      return await accountLogin({
        ...by,
        pword: pword.value,
        ...(showCaptcha.value && { captcha: captcha.value.trim(), captchaKey: captchaKey.value }),
      })
    } catch (failure) {
      // A lost network is nobody's mistake.
      if (codeOf(failure))
        login_error_count.value = (failure as { body: { needCaptcha?: boolean } }).body.needCaptcha
          ? LOGIN_ERROR_COUNT
          : login_error_count.value + 1
      throw failure
    }
  }
  return { pword, captcha, captchaKey, showCaptcha, whatIsMissing, login }
}
