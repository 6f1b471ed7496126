import { getRulesConfig } from '@/common/api/rules.api'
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
export const allOff: Switches = {
  practiceIsOpen: false,
  communityIsOpen: false,
  knowledgeIsOpen: false,
  coachSwitch: false,
  ladderSwitch: false,
}

const PRACTICE = 'COMPANY_PRACTICE_SWITCH_CONFIG'
const isOn = (value: unknown) => Boolean(Number(value))

type Take = (found: Partial<Switches>) => void

/** Hands over what is known as soon as it is: a question that hangs holds up no other. Without an answer an area counts as off. */
export async function loadSwitches(take: Take): Promise<void> {
  const ask = async <T>(request: Promise<T>, read: (answer?: T) => Partial<Switches>) =>
    take(read(await request.catch((failure: unknown) => void console.warn('search', failure))))
  await Promise.all([
    ask(dispatch('shareAcountsHotApi'), (sharing) => ({
      communityIsOpen: isOn(sharing?.knowledgeCircleShowSwitch),
      knowledgeIsOpen: isOn(sharing?.knowledgeOpenStatus),
    })),
    ask(dispatch('getAIAppsValid', { apps: 'AI_COACH,AI_LADDER_PLAYER' }), (ai) => ({
      coachSwitch: Boolean(ai?.result?.includes('AI_COACH')),
      ladderSwitch: Boolean(ai?.result?.includes('AI_LADDER_PLAYER')),
    })),
    ask(getRulesConfig({ keys: PRACTICE, orgId: getLearnPlatform().companyId }), (rules) => ({
      practiceIsOpen: isOn(rules?.[PRACTICE]?.value),
    })),
  ])
}
