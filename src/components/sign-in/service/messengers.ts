import { untilBack } from '@/bridge/device/untilBack'
import { dispatch } from '@/common/dispatch'
import { getLearnPlatform } from '@/common/identity/localUser'
import { settings } from '@/common/settings/site'
import { useLoginStore } from '@/common/stores/login/login.store'
import { commonLoginConfig } from './signIn.api'

/** How the sign-in service numbers them. */
export const thirdAuthTypes = { workwechat: 1, wechat: 3 } as const
export type Messenger = keyof typeof thirdAuthTypes

const CHANNELS = {
  workwechat: { config: 'WORK_WECHAT', handler: 'loginWithWXWork' },
  wechat: { config: 'WECHAT', handler: 'loginWithWechat' },
} as const

/** Nothing for a member who hasn't agreed: that may bring no answer at all. */
export async function askForCode(
  handler: 'loginWithWXWork' | 'loginWithWechat',
  config: unknown,
): Promise<string | undefined> {
  const answer = await Promise.race([dispatch('callHandler', handler as 'loginWithWXWork', config), untilBack()])
  return (answer as { code?: string } | undefined)?.code
}

/**
 * The messenger on this phone vouches for the member; its code stands in the store's `registerData` afterwards.
 * Rejects with "unconfig" when the company hasn't set the messenger up.
 */
export async function askMessenger(method: Messenger, fromPage: string): Promise<string> {
  const { config, handler } = CHANNELS[method]
  const own = (await commonLoginConfig({ companyId: getLearnPlatform().companyId }))[config]
  if (!own) return Promise.reject('unconfig')
  const code = await askForCode(handler, own)
  if (!code) throw new Error('the messenger vouches for nobody')
  useLoginStore().SET_REGISTER_DATA({ fromPage, authCode: code, method, nickname: '' })
  return code
}

/** What requests say about the messenger that vouched for the member last. */
export function thirdAuthFields(): Record<string, unknown> {
  const { authCode, method } = useLoginStore().registerData
  const thirdAuthType = thirdAuthTypes[method as Messenger]
  return {
    thirdAuthorizedBinding: Boolean(thirdAuthType),
    authCode: authCode ?? '',
    clientType: 2,
    clientId: settings().global.client_id,
    encrypt: true,
    ...(thirdAuthType && { thirdAuthType }),
  }
}
