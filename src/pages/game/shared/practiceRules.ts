import { onSessionChange } from '@/common/identity/forget'
import { getAnswerPracticeRuleApi, type PracticeRuleEntry } from './game.api'

/** How often a practice for the member's position may be taken. */
export interface AnswerPracticeRule extends PracticeRuleEntry {
  /** 1 the challenge, 2 to 4 each day, week and month. */
  practiceType: number
}

/** The service begins with the daily practice and ends with the challenge. */
export const practiceTypeOf = (serverType: number): number => (serverType === 4 ? 1 : serverType + 1)
export const serverTypeOf = (practiceType: number): number => (practiceType === 1 ? 4 : practiceType - 1)

export const PRACTICE_NAMES: Readonly<Record<number, string>> = {
  1: 'mrl.333385020943241216',
  2: 'mrl.333385098596585472',
  3: 'mrl.333385159682428928',
  4: 'mrl.333385258466676736',
}
/** Before the number of attempts that are left. */
export const LEFT_NAMES: Readonly<Record<number, string>> = {
  1: 'mrl.334188927021879296',
  2: 'mrl.334189081581981696',
  3: 'mrl.334189139807309824',
  4: 'mrl.334189173269467136',
}

let kept: AnswerPracticeRule[] | undefined
onSessionChange(() => (kept = undefined))

export async function getAnswerPracticeRule(refresh: boolean): Promise<AnswerPracticeRule[]> {
  if (kept && !refresh) return kept
  const rules = await getAnswerPracticeRuleApi()
  return (kept = rules.map((rule) => ({ ...rule, practiceType: practiceTypeOf(Number(rule.type)) })))
}
