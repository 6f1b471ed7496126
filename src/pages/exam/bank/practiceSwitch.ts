import type { RouteLocationNormalized } from 'vue-router'
import { getRulesConfig } from '@/common/api/rules.api'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { getLearnPlatform } from '@/common/session/session'

const KEY = 'COMPANY_PRACTICE_SWITCH_CONFIG'

/** Route guard of the question bank: the company decides whether members practise at all. */
export async function checkPracticeSwitch(
  _to: RouteLocationNormalized,
  from: RouteLocationNormalized,
): Promise<boolean | string> {
  // Whoever reloads or opens a link has no page to stay on.
  const isFirst = !from.matched.length
  try {
    const { [KEY]: rule } = await getRulesConfig({ keys: KEY, orgId: getLearnPlatform().companyId })
    if (Number(rule?.value)) return true
    if (rule) toast(t('mrl.404862175149166592'))
    return isFirst && '/'
  } catch (failure) {
    // The app itself offers another try then.
    if (isFirst) throw failure
    console.warn('practice switch', failure)
    toast(t('mrl.bank.unreachable'))
    return false
  }
}
