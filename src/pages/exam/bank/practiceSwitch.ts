import { getRulesConfig } from '@/common/api/system.api'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { getLearnPlatform } from '@/common/session/session'

const KEY = 'COMPANY_PRACTICE_SWITCH_CONFIG'

/** Route guard of the question bank: the company decides whether members practise at all. */
export async function checkPracticeSwitch(): Promise<boolean> {
  try {
    const { [KEY]: rule } = await getRulesConfig({ keys: KEY, orgId: getLearnPlatform().companyId })
    if (!rule) return false
    const isOn = Number(rule.value) > 0
    if (!isOn) toast(t('mrl.404862175149166592'))
    return isOn
  } catch (failure) {
    console.warn('practice switch', failure)
    toast(t('mrl.bank.unreachable'))
    return false
  }
}
