import { t } from '@/common/i18n/i18n'
import { readText } from '@/common/stored'
import type { SearchTitleParams } from '../shared/titles'

interface Section {
  moduleCode: string
  regionCode?: string
}
interface FooterEntry {
  url: string
  name: string
}

/** Titles that a navigation entry brings; `name` stands for its own. */
const OWN = 'name'
const OF_CODE: Record<string, Record<string, string>> = {
  course: { course: OWN },
  special: { special: OWN },
  knowledge: { knowledge: OWN },
  competition: { competition: OWN },
  activity: { gensee: 'mrl.105059', exam: 'mrl.105054', class: 'mrl.105076', activity: 'mrl.105051' },
  ask: { question: 'mrl.105086', topic: 'mrl.105179', expert: 'mrl.105102' },
}
const OF_PAGE: Record<string, Record<string, string>> = {
  '/home/course': { course: OWN },
  '/home/subject': { special: OWN },
  '/home/classlist': { class: OWN },
  '/home/gensee/0': { gensee: OWN },
  '/home/knowledge': { knowledge: OWN },
  '/home/exam': { exam: OWN },
  '/home/research': { activity: OWN },
  '/home/match/index': { competition: OWN },
  '/home/ask': OF_CODE.ask!,
}

/** The tabs for the typed search that follows the spoken one: what the home's navigation offers, then its footer. */
export function voiceTitles(sections: readonly Section[], footer: readonly FooterEntry[]): SearchTitleParams {
  const titles: SearchTitleParams = {}
  const add = (found: Record<string, string> | undefined, name: string) => {
    for (const [area, key] of Object.entries(found ?? {})) titles[area] ||= key === OWN ? name : t(key)
  }
  // A navigation that was never changed holds its own name there.
  const entries = readText<unknown>(sections.find(({ moduleCode }) => moduleCode === 'quick-nav')?.regionCode, [])
  if (Array.isArray(entries))
    for (const { code, name } of entries as { code: string; name: string }[]) add(OF_CODE[code], name)
  for (const { url, name } of footer) add(OF_PAGE[url], name)
  return titles
}
