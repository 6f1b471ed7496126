import { getRulesConfig } from '@/common/api/rules.api'
import { hasContainer } from '@/common/platform/container'
import { isWechat } from '@/common/platform/platform'
import { useHomeStore, type AgencyConfig } from '@/common/stores/home/home.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { getLearnPlatform } from '@/common/identity/localUser'
import { saveNativeCache } from '@/common/session/phone'
import { keepStored, readStored } from '@/common/stored'
import { keepConfigMsg } from './configMsg'

/** Parsed values by key. */
export type SignInRules = Record<string, unknown>

function parse(value: string): unknown {
  try {
    return JSON.parse(value)
  } catch {
    return value // Some rules are plain words.
  }
}

/** The tenant's rules for its sign-in pages, parsed. */
export async function getRuleConfigs(query: { keys: string; orgId: string }): Promise<SignInRules> {
  const rules = await getRulesConfig(query)
  return Object.fromEntries(
    Object.entries(rules).flatMap(([key, rule]) => (rule?.value == null ? [] : [[key, parse(rule.value)]])),
  )
}

/** What pages beyond the sign-in read of these rules. */
export function keepSignInRules(rules: SignInRules): void {
  const { APP_CONFIG_MSG, AGREEMENT_RULE, LOGIN_PAGE_CONFIG, PAGE_CHANGE_GREYED } = rules
  if (APP_CONFIG_MSG !== undefined) keepConfigMsg(APP_CONFIG_MSG)
  if (AGREEMENT_RULE !== undefined) useHomeStore().SET_AGENCY_CONFIG(AGREEMENT_RULE as Record<string, AgencyConfig>)
  if (LOGIN_PAGE_CONFIG !== undefined)
    keepStored('useThirdAuth', String((LOGIN_PAGE_CONFIG as { thirdOauth?: unknown } | null)?.thirdOauth ?? ''))
  if (PAGE_CHANGE_GREYED !== undefined)
    useSysStore().SET_RULE_CONFIG_ALL({ PAGE_CHANGE_GREYED: { value: String(PAGE_CHANGE_GREYED) } })
  saveNativeCache()
}

/** A value that may come alone or in a record. */
const bare = (value: unknown): unknown =>
  value && typeof value === 'object' ? (value as { value?: unknown }).value : value
export const isRegistrationOpen = ({ LOGIN_REGISTER_ABILITY }: SignInRules): boolean =>
  Number(bare(LOGIN_REGISTER_ABILITY)) !== 2

/** People register by phone number, else by e-mail address. */
export const isPhoneRegistration = ({ REGISTER_CONFIG }: SignInRules): boolean =>
  Number((REGISTER_CONFIG as { registerMethod?: unknown } | undefined)?.registerMethod ?? 1) === 1

/** One way in: a tab of the sign-in page, a messenger, the face. */
export interface WayIn {
  field: string
  isOpen: number
  order: number
}

/** Puts the tenant's choice over the built-in one; what it doesn't name stays as it was. */
export function orderWaysIn<T extends WayIn>(ways: readonly T[], rules: SignInRules): T[] {
  const { loginConfiguration = [] } = (rules.ACCOUNT_SCHEME_CONFIGURE ?? {}) as { loginConfiguration?: WayIn[] }
  return ways
    .map((way) => {
      const own = loginConfiguration.find(({ field }) => field === way.field)
      return own ? { ...way, isOpen: Number(own.isOpen), order: Number(own.order) } : way
    })
    .sort((a, b) => a.order - b.order)
}

/** The phone's own app asks the messengers and the camera. A messenger around the page signs in by itself, and a plain browser reaches none of them. */
export const shownWaysIn = <T extends WayIn>(ways: readonly T[], rules: SignInRules): T[] =>
  orderWaysIn(ways, rules).filter(({ isOpen }) => isOpen === 1 && !isWechat && hasContainer())

const KEPT = 'signInRules'

/** The rules of the last visit, so that the page stands in its final form at once. */
export function keptRules(): SignInRules {
  const { companyId, rules = {} } = readStored<{ companyId?: string; rules?: SignInRules }>(KEPT, {})
  return companyId === getLearnPlatform().companyId ? rules : {}
}
export const keepRules = (rules: SignInRules): void =>
  void keepStored(KEPT, { companyId: getLearnPlatform().companyId, rules })

/** The company lets members sign in by face, and this phone can take it. */
export const hasFaceLogin = (): boolean =>
  hasContainer() && orderWaysIn([{ field: 'faceLogin', isOpen: 0, order: 0 }], keptRules())[0]!.isOpen === 1
