import { getLearnPlatform } from '@/common/identity/localUser'
import { keepStored, readStored } from '@/common/stored'

/** Logo and footer lines of the sign-in pages. */
export interface ConfigMsg {
  companyId?: string
  companyName?: string
  /** From the edition, not from the tenant's rules. */
  local?: boolean
  info: {
    /** Stored path; missing: the app's own logo. */
    logoPath?: string
    /** The tenant's lines may hold markup. */
    msgOne?: string
    msgTwo?: string
    msgThree?: string
    /** Stands highlighted behind the third line. */
    hotline?: string
  }
}

const KEY = 'APP_CONFIG_INFO'

/** Only a rule with a logo counts as set up. */
export function keepConfigMsg(rule: unknown): void {
  const info = (rule as { logo?: unknown } | null)?.logo ? rule : undefined
  keepStored(KEY, { ...getLearnPlatform(), info })
}
export const dropConfigMsg = (): void => void keepStored(KEY, 'null')

export const keptConfigMsg = (): Partial<ConfigMsg> => readStored(KEY, {})

export function getConfigMsg(): ConfigMsg {
  const { info, ...kept } = keptConfigMsg()
  if (info) return { ...kept, info }
  const { companyId, sponsor, undertake, hotline = '' } = window
  const colon = hotline.indexOf(':')
  const [msgThree, number] = colon < 0 ? [hotline] : [hotline.slice(0, colon), hotline.slice(colon + 1)]
  return { companyId, local: true, info: { msgOne: sponsor, msgTwo: undertake, msgThree, hotline: number } }
}
