/*
 * Gives the writing page its translated heading and placeholders, chosen by the type of entry and
 * by whether it is new.
 */
import { t } from '@/common/i18n/i18n'
import { ARTICLE, QUESTION, REPLY, SHARE, type EntryType } from '../shared/posts.types'

/**
 * Holds translation keys, not words. The Record type makes the compiler ask for a row for each
 * EntryType.
 */
const WORDS: Record<EntryType, { add: string; edit: string; title: string; text: string }> = {
  [QUESTION]: { add: 'mrl.ask.question', edit: 'mrl.104779', title: 'mrl.1065846', text: 'mrl.1047685' },
  [ARTICLE]: { add: 'mrl.104741', edit: 'mrl.104779', title: 'mrl.1065844', text: 'mrl.104772' },
  [SHARE]: { add: 'mrl.write.share', edit: 'mrl.104779', title: 'mrl.1065843', text: 'mrl.1047680' },
  [REPLY]: { add: 'mrl.105156', edit: 'mrl.104780', title: 'mrl.1065844', text: 'mrl.1065847' },
}

/** What the page is called, and what stands in its empty fields. */
export function wordsOf(type: EntryType, isNew: boolean): { head: string; title: string; text: string } {
  const { add, edit, title, text } = WORDS[type]
  return { head: t(isNew ? add : edit), title: t(title), text: t(text) }
}
