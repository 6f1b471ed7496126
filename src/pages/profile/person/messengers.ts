/*
 * Binds the member's account to a messenger and releases it again. The messengers table holds what
 * differs between the two, so bind and unbind share their steps for both. Each changes the record
 * in the profile store only after the server has accepted the request, so a refusal leaves the
 * shown state as it was.
 */
import { dispatch } from '@/common/dispatch'
import { toast, showFailure } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { askHere } from '@/common/navigation/stillHere'
import { askForCode } from '@/components/sign-in/service/messengers'
import type { SignOnConfigs } from '@/contracts/login'
import { bindingWechatAction, weChatUntyingAction } from './person.api'
import { useProfileStore } from './person.store'

/** `account`: where the member's record holds the bound account. */
export const messengers = {
  wechat: {
    name: 'mrl.person.wechat',
    account: 'unionId',
    mrlLoginBy: 3,
    config: 'WECHAT',
    templateCode: 'WECHAT_LOGIN_CONFIG',
    handler: 'loginWithWechat',
    done: 'mrl.102610',
  },
  workWechat: {
    name: 'mrl.person.workWechat',
    account: 'companyWechatId',
    mrlLoginBy: 1,
    config: 'WORK_WECHAT',
    templateCode: 'WORK_WECHAT',
    handler: 'loginWithWXWork',
    done: 'mrl.person.bound',
  },
} as const
export type Messenger = keyof typeof messengers

/**
 * A missing id and an empty one both fall back to '1', because || is used rather than ??.
 */
const companyId = () => localStorage.getItem('app_organization_id') || '1'
export const loginConfig = (): Promise<SignOnConfigs> => dispatch('commonLoginConfig', { companyId: companyId() })

/**
 * Changes the record in the store without a request; if the record was not read yet, nothing
 * happens.
 */
function setAccount(messenger: Messenger, account: string | null): void {
  const { profileMySelfMessage } = useProfileStore()
  if (profileMySelfMessage) profileMySelfMessage[messengers[messenger].account] = account
}

/**
 * The code comes from the messenger on this phone, asked for by the member's own tap. None is ever taken from an address:
 * a prepared link would tie a stranger's messenger to the account.
 */
export async function bind(messenger: Messenger): Promise<void> {
  const { config, handler, mrlLoginBy, templateCode, done } = messengers[messenger]
  // A failure is shown and then ends like a company without settings for this messenger: no code
  // is asked for.
  const own = (await askHere(loginConfig).catch(showFailure))?.[config]
  if (!own) return
  // A rejection is only logged and leaves code undefined, so the member reads the same "not bound"
  // message as when no code came.
  const code = await askForCode(handler, own).catch((error: unknown) => void console.warn(messenger, error))
  if (!code) return toast(t('mrl.person.notBound'))
  try {
    await masked(() =>
      bindingWechatAction({ code, mrlLoginBy, type: 2, companyId: companyId(), authType: 1, templateCode }),
    )
    setAccount(messenger, code)
    toast(t(done))
  } catch (failure) {
    showFailure(failure)
  }
}

export async function unbind(messenger: Messenger): Promise<void> {
  try {
    await masked(() => weChatUntyingAction({ companyId: companyId(), mrlLoginBy: messengers[messenger].mrlLoginBy }))
    setAccount(messenger, null)
    toast(t('mrl.102659'))
  } catch (failure) {
    showFailure(failure)
  }
}
