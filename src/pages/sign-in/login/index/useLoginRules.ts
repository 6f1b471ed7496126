import { computed, shallowRef, type ComputedRef, type ShallowRef } from 'vue'
import { t } from '@/common/i18n/i18n'
import { dropSilentRequests } from '@/common/request/silent'
import { errorMessage } from '@/common/feedback/errorCodes'
import { getLearnPlatform, whenFirstData } from '@/common/session/session'
import { saveNativeCache } from '@/common/session/phone'
import { keepStored } from '@/common/stored'
import { statusOf } from '@/components/frame/StatusComponentApp/statuses'
import { dropConfigMsg, getConfigMsg, keptConfigMsg, type ConfigMsg } from '@/components/sign-in/service/configMsg'
import {
  getRuleConfigs,
  isRegistrationOpen,
  keepRules,
  keepSignInRules,
  keptRules,
  orderWaysIn,
  shownWaysIn,
  type SignInRules,
} from '@/components/sign-in/service/rules'
import { tabs, thirds, type LoginTab, type OtherWay } from './ways'

const KEYS = [
  'REGISTER_CONFIG',
  'SETTING_LANGUAGE',
  'ACCOUNT_LOGIN_CAPTCHA',
  'LOGIN_PAGE_CONFIG',
  'AGREEMENT_RULE',
  'LOGIN_REGISTER_ABILITY',
  'ACCOUNT_SCHEME_CONFIGURE',
  'WECHAT_AUTHORIZE_CONFIGURE',
  'APP_CONFIG_MSG',
  'PAGE_CHANGE_GREYED',
]

interface LoginRules {
  rules: ShallowRef<SignInRules>
  openTabs: ComputedRef<LoginTab[]>
  otherWays: ComputedRef<OtherWay[]>
  canRegister: ComputedRef<boolean>
  /** Members sign in with a code under any account name, not only a phone number. */
  displayDynamic: ComputedRef<boolean>
  hasLanguages: ComputedRef<boolean>
  /** Missing until it is known whose logo to show. */
  configMsg: ShallowRef<ConfigMsg | undefined>
  load: () => Promise<void>
  /** What is wrong with the server, said before the member has typed everything. */
  trouble: ShallowRef<string>
}

/** Milliseconds. */
const PATIENCE = 2000

/** What the tenant wants its sign-in page to offer. The page stands before the answer, as it was on the last visit. */
export function useLoginRules(): LoginRules {
  const rules = shallowRef(keptRules())
  const configMsg = shallowRef(keptConfigMsg().info ? getConfigMsg() : undefined)

  const trouble = shallowRef('')

  async function load(): Promise<void> {
    // They left a little after the wait began; six that hang would hold this one up.
    if (trouble.value) dropSilentRequests(PATIENCE / 2)
    // On a slow line nothing has failed yet.
    const timer = setTimeout(() => (trouble.value = t(statusOf('stillLoading').text)), PATIENCE)
    try {
      const answer = await getRuleConfigs({ orgId: getLearnPlatform().companyId, keys: KEYS.join(',') })
      keepSignInRules(answer)
      keepRules(answer)
      rules.value = answer
      trouble.value = ''
    } catch (failure) {
      // Signing in works without them.
      console.warn('rules of the sign-in page', failure)
      // Whoever tries again or signs in drops the question: that is no failure.
      if (!(failure as { isAborted?: boolean }).isAborted) {
        trouble.value = errorMessage(failure)
        dropConfigMsg()
        saveNativeCache()
      }
    } finally {
      clearTimeout(timer)
    }
    configMsg.value = getConfigMsg()
  }

  const loginPage = () => (rules.value.LOGIN_PAGE_CONFIG ?? {}) as { displayDynamic?: unknown }
  return {
    rules,
    openTabs: computed(() => {
      const open = orderWaysIn(tabs, rules.value).filter(({ isOpen }) => isOpen === 1)
      return open.length ? open : tabs.slice(0, 1)
    }),
    otherWays: computed(() => shownWaysIn(thirds, rules.value)),
    canRegister: computed(() => isRegistrationOpen(rules.value)),
    displayDynamic: computed(() => Number(loginPage().displayDynamic) === 1),
    hasLanguages: computed(
      () => Number((rules.value.SETTING_LANGUAGE as { isOpen?: unknown } | undefined)?.isOpen ?? 1) === 1,
    ),
    configMsg,
    load,
    trouble,
  }
}

/** The organisation that captcha, languages and messenger bindings are asked for. */
export async function keepOrganization(): Promise<string> {
  // A company that the member chose stays the one.
  const known = keptConfigMsg().companyId || (window.companyId ? '' : getLearnPlatform().companyId)
  const id =
    known ||
    (await whenFirstData().then(
      ({ organization, currentUser }) => organization?.id ?? currentUser?.rootOrganization?.id ?? '',
      () => '',
    ))
  if (id) keepStored('app_organization_id', id)
  saveNativeCache()
  return id
}
