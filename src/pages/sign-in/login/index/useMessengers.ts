/*
 * Runs one sign-in through a messenger: askMessenger yields an auth code, doWechatLogin trades it
 * for an answer, and the caller's enter takes that answer over. A failure at any of these steps
 * ends in loginByThirdErr, which picks the message or leaves it to onRefused.
 */
import { ref, type Ref } from 'vue'
import type { HttpFailure } from '@/common/request/http.types'
import { getLearnPlatform } from '@/common/session/session'
import { codeOf } from '@/common/request/failure'
import { note, showSignInFailure } from '@/components/sign-in/service/failure'
import { askMessenger, thirdAuthTypes, type Messenger } from '@/components/sign-in/service/messengers'
import { doWechatLogin } from '@/components/sign-in/service/signIn.api'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { Entering } from '@/components/sign-in/service/useEntering'

interface Options {
  enter: Entering['enter']
  /** What else may follow a refusal; true: it has been told. */
  onRefused?: (failure: unknown) => boolean
}

/** Signing in through the messenger on the phone. */
export function useMessengers({ enter, onRefused }: Options): {
  isLogin: Ref<boolean>
  doWechat: (method: Messenger) => Promise<void>
} {
  const isLogin = ref(false)

  function loginByThirdErr(failure: unknown): void {
    if (failure === 'unconfig') return note('mrl.263167477729595392')
    // The host has no way to the messenger: it says so by rejecting with nothing.
    if (failure === undefined) return note('mrl.login.noMessenger')
    // The nickname goes to the store before onRefused is called, so a handler can already read it
    // there. A failure without one stores an empty nickname.
    const { nickname = '' } = ((failure as HttpFailure).body?.extend ?? {}) as { nickname?: string }
    const login = useLoginStore()
    login.SET_REGISTER_DATA({ ...login.registerData, nickname })
    // Without a code onRefused is not asked; with one, only a true result keeps the general
    // message away.
    if (!codeOf(failure) || !onRefused?.(failure)) showSignInFailure(failure)
  }

  async function doWechat(method: Messenger): Promise<void> {
    // The flag is set before the first await, so a second tap cannot start another sign-in
    // meanwhile.
    if (isLogin.value) return
    isLogin.value = true
    try {
      const authCode = await askMessenger(method, 'login')
      await enter(
        await doWechatLogin({
          authCode,
          thirdAuthType: thirdAuthTypes[method],
          companyId: getLearnPlatform().companyId,
        }),
        { username: '', company_name: '' },
      )
    } catch (failure) {
      loginByThirdErr(failure)
    } finally {
      isLogin.value = false
    }
  }
  return { isLogin, doWechat }
}
