import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { useHomeStore } from '@/common/stores/home/home.store'

/** The categories of the search with their titles. */
const TITLES: Record<string, string> = {
  course: 'mrl.105055',
  shop: 'mrl.107742',
  special: 'mrl.105075',
  gensee: 'mrl.105059',
  exam: 'mrl.105054',
  class: 'mrl.105076',
  activity: 'mrl.105051',
  knowledge: 'mrl.114314',
  competition: 'mrl.125011',
  knowledgeOperation: 'mrl.105081',
  question: 'mrl.105086',
  answerPractice: 'mrl.272964957665103872',
  topic: 'mrl.105179',
  expert: 'mrl.105102',
  identify: 'mrl.387018776274669568',
  knowledgeCircle: 'mrl.107374',
  knowledgeCase: 'mrl.477967888544829440',
  aiCoach: 'mrl.399446444995645440',
  aiLadderPlayer: 'mrl.442830297566941184',
  randomConnection: 'mrl.397343307962912768',
  menuDir: 'mrl.397343274999877632',
  simulatedExam: 'mrl.397343224852779008',
  pkGame: 'mrl.283436648652476416',
  practicePass: 'mrl.325857963828973568',
}

/** Footer entries whose names stand in for a title without a text. */
const FOOTER_TITLES: Record<string, string> = {
  '/home/course': 'course',
  '/home/subject': 'special',
  '/home/classlist': 'class',
  '/home/gensee/0': 'gensee',
  '/home/knowledge': 'knowledge',
  '/home/exam': 'exam',
  '/home/research': 'activity',
  '/home/match/index': 'competition',
  '/home/knowledge-operation': 'knowledgeOperation',
}

/** Words in the path of a list tab, and the category in which its search looks; the longer word comes first. */
const TABS: [word: string, category: string][] = [
  ['course', 'course'],
  ['subject', 'subject'],
  ['class', 'class'],
  ['gensee', 'gensee'],
  ['knowledge-operation', 'knowledgeOperation'],
  ['knowledge', 'knowledge'],
  ['exam', 'exam'],
  ['ask', 'ask'],
  ['research', 'research'],
  ['match', 'match'],
  ['live', 'live'],
]

/** Beside the way to the page: on a slow line the member would wait for one after the other. */
function startAfresh(): void {
  Promise.all([dispatch('emptySearchDatas'), dispatch('searchSetHistoryShow', true)]).catch((error: unknown) =>
    console.warn('search', error),
  )
}

/** Searches everything; kind 2 by voice. */
export async function goSearch(kind: number): Promise<void> {
  startAfresh()
  if (kind === 2) return openPage({ path: '/fullSearch/all', query: { id: '2' } })
  const titles = Object.fromEntries(Object.entries(TITLES).map(([category, key]) => [category, t(key)]))
  for (const { url, name } of useHomeStore().homeBottomNav) {
    const category = FOOTER_TITLES[url]
    if (category && !titles[category]) titles[category] = name
  }
  await openPage({ path: '/fullSearch/all', query: { titleParams: JSON.stringify(titles), id: '1' } })
}

/** The titles that the search of a list tab shows. */
export function titlesOf(category: string, name: string): Record<string, string> {
  if (category === 'subject') return { special: name }
  if (category === 'research') return { activity: name }
  if (category === 'match') return { competition: name }
  if (category === 'ask')
    return { question: t('mrl.105086'), article: t('mrl.105086'), topic: t('mrl.105179'), expert: t('mrl.105102') }
  return { [category]: name }
}

/** Searches in the list that the member is looking at. */
export async function goSearchOther({ path, query }: { path: string; query: Record<string, unknown> }): Promise<void> {
  const category = TABS.find(([word]) => path.includes(word))?.[1] ?? 'all'
  startAfresh()
  await openPage({
    path: `/fullSearch/${category}`,
    query: { titleParams: JSON.stringify(titlesOf(category, String(query.name ?? ''))), id: '1' },
  })
}
