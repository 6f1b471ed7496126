import { http } from '@/common/request/http'
import type { RuleConfigs } from '@/common/identity/session.types'
import { sysAPI } from './sysPaths'

/** `value` is JSON text, or a plain one such as "1". */
export interface RuleConfig {
  value: string
  [field: string]: unknown
}

/** Rule configurations by key; `keys` are joined by commas. A key that is not set up is missing. */
export const getRuleForSocket = (params: { keys: string; organizationId: string }): Promise<RuleConfigs> =>
  // Kept for no time: who asks the same while it is on its way shares the answer.
  http.get(sysAPI().getRuleForSocket, { params, cacheConfig: { isCache: true, isExpires: 0 } })
export const getRulesConfig = ({ keys, orgId }: { keys: string; orgId: string }): Promise<RuleConfigs> =>
  getRuleForSocket({ keys, organizationId: orgId })

/** Holds "COMPANY_DEGRADATION_DETAIL_CONFIG" where the organisation simplifies pages. */
export const getSimplificationConfig = (orgId: string): Promise<RuleConfigs> =>
  getRulesConfig({ keys: 'COMPANY_DEGRADATION_DETAIL_CONFIG', orgId })

/** One rule; `useStorage` false asks the server even when the answer is at hand. */
export const getRuleConfig = ({
  useStorage = true,
  ...params
}: {
  key: string
  organizationId?: string
  useStorage?: boolean
}): Promise<RuleConfig> =>
  http.get(sysAPI().ruleConfig, { params, cacheConfig: { isCache: useStorage, isStorage: 'mrlStore', isExpires: 60 } })
export const getRule = (params: { key: string; organizationId?: string }): Promise<RuleConfig> =>
  http.get(sysAPI().getRule, { params })
export const getTheme = getRule

// The service offers these, too; no page asks for them yet.

export const getRulesApi = getRuleForSocket
export const getPaySwitchConfig = (): Promise<RuleConfig> => getRule({ key: 'KNOWLEDGE_OPERATION_PAY_CONFIG' })
