import type { RegisterAnswer } from '@/common/api/register.api'
import type { HttpFailure } from '@/common/request/http.types'
import { codeOf } from '@/common/request/failure'

/** What the tenant asks of those who register (its rule "REGISTER_CONFIG"). */
export interface RegisterConfig {
  /** 1: members have information to complete. */
  improveInfo?: number | string
  /** 1: an administrator looks at each registration. */
  audit?: number | string
  /** How the result is told: 1 on the next sign-in, else by message or e-mail. */
  regiestType?: number | string
  /** The fields of the form; the account method is one of them: without it accounts are made automatically. */
  fields?: { field: string; isOpen: number | string; isRequired?: number | string }[]
}

export const displays = ({ fields = [] }: RegisterConfig, name: string): boolean =>
  fields.some(({ field, isOpen }) => field === name && Number(isOpen) === 1)
export const requires = ({ fields = [] }: RegisterConfig, name: string): boolean =>
  fields.some(({ field, isRequired }) => field === name && Number(isRequired) === 1)

/** 1 registered, 2 waits for approval, 3 and 4 information to complete (the account is made automatically, or typed), 5 the same before the approval, 6 refused. */
export type ImproveInfoType = 1 | 2 | 3 | 4 | 5 | 6

const REFUSED = [10033, 10034]

/** Where a registration stands, by the server's answer or refusal; nothing when neither says. */
export function improveType(answer: RegisterAnswer | HttpFailure, config: RegisterConfig): ImproveInfoType | undefined {
  if (REFUSED.includes(codeOf(answer))) return 6
  const mustImprove = Number(config.improveInfo) === 1
  const isAudited = Number(config.audit) === 1
  if (mustImprove) return isAudited ? 5 : displays(config, 'accountMethod') ? 4 : 3
  const { status } = answer as RegisterAnswer
  if (!isAudited && status === 1) return 1
  return isAudited && status === 0 ? 2 : undefined
}
