/*
 * Decides on the way to the registration page whether it may open, and answers with true or a
 * redirect to /login. It first takes over the company of the link, then asks for that company's
 * rules and keeps them only if registration is open. A code in CLOSED brings a notice before the
 * redirect; other failures are logged and let the page open.
 */
import type { RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { getLearnPlatform } from '@/common/session/session'
import { codeOf } from '@/common/request/failure'
import { takeCompanyOfLink } from '@/components/sign-in/service/company'
import { getRuleConfigs, isRegistrationOpen, keepSignInRules } from '@/components/sign-in/service/rules'
import { useLoginStore } from '@/common/stores/login/login.store'

const RegisterRuleKeys = [
  'REGISTER_CONFIG',
  'LOGIN_PAGE_CONFIG',
  'AGREEMENT_RULE',
  'LOGIN_REGISTER_ABILITY',
  'ACCOUNT_SCHEME_CONFIGURE',
  'WECHAT_AUTHORIZE_CONFIGURE',
  'APP_CONFIG_MSG',
  'PAGE_CHANGE_GREYED',
]
/** The company doesn't take registrations. */
const CLOSED = [10032, 10033, 10034, 90150]

/** Before the page opens: only companies that register people show it. */
export async function enterRegister(to: RouteLocationNormalized): Promise<true | RouteLocationRaw> {
  // The query goes along, so a wanted page such as redirect=/rank survives the detour.
  const toLogin = { path: '/login', query: to.query, replace: true }
  // Emptied first, or the rules of an earlier visit would stay when the request fails.
  useLoginStore().rules = {}
  // Has to end before getLearnPlatform is read for orgId below; its own catch lets the entry go
  // on.
  await takeCompanyOfLink().catch((failure: unknown) => console.warn('company of the link', failure))
  try {
    const rules = await getRuleConfigs({ keys: RegisterRuleKeys.join(','), orgId: getLearnPlatform().companyId })
    if (!isRegistrationOpen(rules)) return toLogin
    useLoginStore().rules = rules
    keepSignInRules(rules)
  } catch (failure) {
    if (CLOSED.includes(codeOf(failure))) {
      await alertBox({ message: t('mrl.254074026132115456'), confirmButtonText: t('mrl.101693') })
      return toLogin
    }
    console.warn('rules of the registration', failure)
  }
  return true
}
