/*
 * Turns a failed request into a text for the member: one from the table, else the general message,
 * else a fixed sentence.
 */
import { errorMessage } from '@/common/feedback/errorCodes'
import { t } from '@/common/i18n/i18n'
import { codeOf, isRefused } from '@/common/request/failure'

const TEXTS: Readonly<Record<number, string>> = {
  504: 'mrl.333862130501685248',
  32217: 'mrl.333393072656355328',
  32221: 'mrl.333393128616759296',
  32222: 'mrl.333393191619399680',
  32223: 'mrl.333393235386961920',
  32224: 'mrl.333393006017253376',
  32225: 'mrl.333393283436908544',
  32226: 'mrl.333393328143994880',
  32227: 'mrl.344006375824822272',
}

export function refusalText(failure: unknown): string {
  // Whatever the service didn't refuse itself, such as a lost line, takes the text of 504.
  const key = TEXTS[isRefused(failure) ? codeOf(failure) : 504]
  return key ? t(key) : errorMessage(failure) || t('mrl.333755435783950336')
}
