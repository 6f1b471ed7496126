/*
 * Tells how the assistant's search results are shown: resourceKinds maps a result's number to its
 * kind, picture and label, and shownName picks its name. Numbers without a row, such as 18, give
 * undefined, so callers must handle that. cleanName takes tags out before it decodes escaped angle
 * brackets; the other way round, a word in escaped brackets would be removed as if it were a tag.
 */
import type { FoundKind } from '@/common/navigation/foundThings'
import type { AiSearchResult } from '../chat.api'

interface ResourceKind {
  kind: FoundKind
  /** Kind of the default picture. */
  cover: string
  /**
   * A translation key, not the words themselves.
   */
  label: string
}
const of = (kind: FoundKind, cover: string, label: string): ResourceKind => ({ kind, cover, label })
/**
 * Shared by kinds that have no picture of their own here.
 */
const PLAIN = 'AISearchDefault'

/** As the assistant's search numbers them. */
export const resourceKinds: Partial<Record<number, ResourceKind>> = {
  1: of('course', 'course', 'mrl.105055'),
  2: of('special', 'subject', 'mrl.105075'),
  3: of('gensee', 'gensee', 'mrl.105059'),
  4: of('knowledge', 'knowledge', 'mrl.105100'),
  5: of('competition', 'match', 'mrl.105214'),
  6: of('exam', 'exam', 'mrl.105054'),
  7: of('activity', 'activity', 'mrl.105051'),
  8: of('class', 'class', 'mrl.105076'),
  9: of('question', PLAIN, 'mrl.105138'),
  10: of('expert', 'user', 'mrl.105102'),
  11: of('topic', 'topic', 'mrl.105179'),
  12: of('article', PLAIN, 'mrl.102023'),
  13: of('gensee', 'gensee', 'mrl.105059'),
  14: of('knowledgeOperation', PLAIN, 'mrl.105081'),
  15: of('knowledgeOperation', PLAIN, 'mrl.105081'),
  16: of('knowledgeOperation', PLAIN, 'mrl.105081'),
  17: of('lecturer', 'user', 'mrl.105053'),
  21: of('identify', PLAIN, 'mrl.387018776274669568'),
  22: of('class', 'class', 'mrl.114323'),
  23: of('knowledgeCircle', 'knowledgeCircle', 'mrl.107374'),
  24: of('knowledgeCase', 'knowledgeCase', 'mrl.477967888544829440'),
  25: of('aiCoach', 'aiCoach', 'mrl.399446444995645440'),
  26: of('aiLadderPlayer', PLAIN, 'mrl.442830297566941184'),
  27: of('randomConnection', 'randomConnection', 'mrl.397343307962912768'),
  28: of('menuDir', 'specialPractice', 'mrl.397343274999877632'),
  29: of('simulatedExam', 'simulatedExam', 'mrl.397343224852779008'),
  30: of('pkGame', PLAIN, 'mrl.283436648652476416'),
  31: of('practicePass', PLAIN, 'mrl.325857963828973568'),
  32: of('answerPractice', PLAIN, 'mrl.272964957665103872'),
}

const EXPERT = 10
/** The search marks what it found in a name; it is shown as text. */
export const cleanName = (name = ''): string =>
  name
    .replace(/<[^>]*>/g, '')
    .replace(/\|*\r?\n/, '')
    .replace(/&nbsp;/gi, '')
    .replace(/&lt;/g, '<')
    .replace(/&gt;/g, '>')

/**
 * author and nameArabic are given as they are; just name is cleaned. An expert without an author
 * falls back to name, even if nameArabic is set.
 */
export const shownName = ({ resourceType, name, nameArabic, author }: AiSearchResult): string =>
  (resourceType === EXPERT ? author : nameArabic) || cleanName(name)
