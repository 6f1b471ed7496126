/*
 * Refuses a text holding a forbidden phrase, in upper or lower case; others pass silently.
 */
import { refuse, say } from '~/local/site/types'

/** What nobody may write here. */
const FORBIDDEN = /代打卡|clock in for you/i

export function checkWords(text: string): void {
  if (FORBIDDEN.test(text))
    refuse(700433, say('内容包含敏感词，请修改后再发布', 'Some of your words are not allowed here. Please change them'))
}
