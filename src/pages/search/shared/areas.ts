import { openPage } from '@/common/navigation/navigation'
import { openThing, type ThingKind } from '@/common/navigation/openThing'
import { useHomeStore } from '@/common/stores/home/home.store'
import { openKnowledge } from '@/components/knowledge/openKnowledge'
import type { KnowledgeInfo } from '@/contracts/knowledge'
import type { SearchResultItem } from './search.api'
import type { Switches } from './switches'

export interface Area {
  /** As the titles name it, and the service. */
  key: string
  /** Where no title was given. */
  title: string
  /** Kind of the default picture. */
  cover?: string
  /** The area is searched while this is on. */
  needs?: keyof Switches
  open: (id: string, index: number, item: SearchResultItem) => unknown
}

const thing =
  (kind: ThingKind, more = {}) =>
  (id: string) =>
    openThing(kind, id, more)
const page = (name: string) => (id: string) => openPage({ name, params: { id } })

/** Everything that can be searched, in the order of the tabs. */
export const areas: Area[] = [
  { key: 'course', title: 'mrl.105055', cover: 'course', open: thing('course') },
  { key: 'special', title: 'mrl.105075', cover: 'subject', open: thing('subject') },
  { key: 'gensee', title: 'mrl.105059', cover: 'gensee', open: thing('live') },
  { key: 'exam', title: 'mrl.105054', cover: 'exam', open: thing('exam') },
  { key: 'class', title: 'mrl.105076', cover: 'class', open: thing('class') },
  { key: 'activity', title: 'mrl.105051', cover: 'activity', open: thing('survey') },
  // The details count a look or a download in the row that was opened.
  {
    key: 'knowledge',
    title: 'mrl.114314',
    open: (_, index) =>
      openKnowledge(useHomeStore().homeKnowledgeList[index] as unknown as KnowledgeInfo, { key: 'searchList', index }),
  },
  { key: 'competition', title: 'mrl.125011', cover: 'match', open: thing('competition') },
  { key: 'knowledgeOperation', title: 'mrl.105081', cover: 'course', needs: 'knowledgeIsOpen', open: thing('article') },
  { key: 'question', title: 'mrl.105086', open: thing('question', { type: 2 }) },
  { key: 'article', title: 'mrl.105081', open: thing('question', { type: 3 }) },
  { key: 'topic', title: 'mrl.105179', open: (id) => openPage(`/topicDetails/${id}`) },
  { key: 'expert', title: 'mrl.105102', cover: 'user', open: page('expertDetails') },
  { key: 'shop', title: 'mrl.107742', cover: 'course', open: page('integral-mall-detail') },
  { key: 'identify', title: 'mrl.387018776274669568', open: page('identify-detail') },
  {
    key: 'knowledgeCircle',
    title: 'mrl.107374',
    cover: 'course',
    needs: 'communityIsOpen',
    open: page('knowledge-community-home'),
  },
  { key: 'knowledgeCase', title: 'mrl.477967888544829440', open: page('knowledge-case-detail') },
  { key: 'aiCoach', title: 'mrl.399446444995645440', needs: 'coachSwitch', open: page('coach-detail') },
  { key: 'aiLadderPlayer', title: 'mrl.442830297566941184', needs: 'ladderSwitch', open: page('aigc-task-detail') },
  {
    key: 'randomConnection',
    title: 'mrl.397343307962912768',
    needs: 'practiceIsOpen',
    open: (id) => openPage({ name: 'practise-question', query: { practiceId: id } }),
  },
  { key: 'menuDir', title: 'mrl.397343274999877632', needs: 'practiceIsOpen', open: page('practise-catalog-dir') },
  { key: 'simulatedExam', title: 'mrl.397343224852779008', needs: 'practiceIsOpen', open: thing('exam') },
  { key: 'pkGame', title: 'mrl.283436648652476416', open: (id) => openPage(`/game/goPk/${id}`) },
  {
    key: 'practicePass',
    title: 'mrl.325857963828973568',
    open: (gameId) => openPage({ name: 'gameSectionList', params: { gameId } }),
  },
  {
    key: 'answerPractice',
    title: 'mrl.272964957665103872',
    open: (id, _, { type }) => openPage({ name: 'postAnswerPage', query: { id, type } }),
  },
]

/** The search names some lists apart from the pages that open it. */
const NAMED_APART: Record<string, string[]> = {
  subject: ['special'],
  research: ['activity'],
  match: ['competition'],
  live: ['gensee'],
  ask: ['question', 'article', 'topic', 'expert'],
}
export const areasOfType = (type: string): string[] => NAMED_APART[type] ?? [type]

/** Opens what was found. The details write scores and counts back into these rows. */
export function openFound({ key, open }: Area, items: SearchResultItem[], index: number): void {
  const home = useHomeStore()
  const rows = items as unknown as Record<string, unknown>[]
  if (key === 'course') Object.assign(home, { homeCourseList: rows, searchCourseListSelectIndex: index })
  if (key === 'knowledge') home.homeKnowledgeList = rows
  void open(items[index]!.id, index, items[index]!)
}
