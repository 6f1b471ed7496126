import { keepStored, readText } from '@/common/stored'
import type { RuleConfigs } from '../identity/session.types'

/** What the home needs of the tenant's rules, asked for in one request. */
export const RULE_KEYS = [
  'HOME_FLOAT_WINDOW',
  'REWARD_RULE_CONFIG',
  'SHARE_CONFIG',
  'APP_HEADER_CONFIG',
  'ANTI_BRUSH_COURSE_MECHANISM',
  'FACE_CONFIG',
  'H5_LANDSCAPE_PLAY_CONFIG',
  'KNOWLEDGE_OPERATION_PAY_CONFIG',
  'CURRENCY_RULE_CONFIG',
  'PAGE_CHANGE_GREYED',
  'RESOURCE_STUDY_CONFIG',
  'LIVE_BROADCASE',
  'HOME_CONFIG_LOG_FLAG',
  'PLAYER_PARAMETER_CONFIG',
  'LOGIN_PAGE_CONFIG',
  'STUDY_TASK_REMIND_POPUP_CONFIG',
  'COMPANY_FLOW_LIMIT_COMMON_CONFIG',
  'MEDAL_CONFIG',
]

/** Where the anti-idle timer of the players reads its rule, kept until the app is closed. */
export const ANTI_IDLE_RULE = 'ANTI_BRUSH_COURSE_MECHANISM'

const keep = (storage: Storage, key: string, value: string | undefined) =>
  value === undefined ? storage.removeItem(key) : void keepStored(key, value, storage)

/** Some rules are read from storage, by pages that have no store. */
export function keepRules(rules: RuleConfigs): void {
  for (const key of ['KNOWLEDGE_OPERATION_PAY_CONFIG', 'CURRENCY_RULE_CONFIG'])
    keep(localStorage, key, rules[key]?.value)
  keep(sessionStorage, ANTI_IDLE_RULE, rules[ANTI_IDLE_RULE]?.value)
  keep(localStorage, 'useThirdAuth', thirdOauth(rules.LOGIN_PAGE_CONFIG?.value))
}

function thirdOauth(value: unknown): string | undefined {
  const { thirdOauth } = readText<{ thirdOauth?: unknown }>(value, {})
  return thirdOauth === undefined ? undefined : String(thirdOauth)
}
