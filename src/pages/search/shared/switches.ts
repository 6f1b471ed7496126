import { getRulesConfig } from '@/common/api/system.api'
import { dispatch } from '@/common/dispatch'
import { getLearnPlatform } from '@/common/session/session'

/** Areas that a company may not have. */
export interface Switches {
  practiceIsOpen: boolean
  communityIsOpen: boolean
  knowledgeIsOpen: boolean
  coachSwitch: boolean
  ladderSwitch: boolean
}
export const allOff: Switches = { practiceIsOpen: false, communityIsOpen: false, knowledgeIsOpen: false, coachSwitch: false, ladderSwitch: false }

const PRACTICE = 'COMPANY_PRACTICE_SWITCH_CONFIG'
const isOn = (value: unknown) => Boolean(Number(value))

/** Without an answer an area counts as off; the others don't wait for it. */
export async function loadSwitches(): Promise<Switches> {
  const [sharing, ai, rules] = await Promise.allSettled([
    dispatch('shareAcountsHotApi'), dispatch('getAIAppsValid', { apps: 'AI_COACH,AI_LADDER_PLAYER' }), getRulesConfig({ keys: PRACTICE, orgId: getLearnPlatform().companyId }),
  ])
  for (const answer of [sharing, ai, rules]) if (answer.status === 'rejected') console.warn('search', answer.reason)
  const { knowledgeCircleShowSwitch, knowledgeOpenStatus } = sharing.status === 'fulfilled' ? sharing.value ?? {} : {}
  const apps = ai.status === 'fulfilled' ? ai.value?.result ?? [] : []
  return {
    practiceIsOpen: rules.status === 'fulfilled' && isOn(rules.value?.[PRACTICE]?.value),
    communityIsOpen: isOn(knowledgeCircleShowSwitch),
    knowledgeIsOpen: isOn(knowledgeOpenStatus),
    coachSwitch: apps.includes('AI_COACH'),
    ladderSwitch: apps.includes('AI_LADDER_PLAYER'),
  }
}
