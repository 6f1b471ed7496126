import { foundThings, type FoundKind } from '@/common/navigation/foundThings'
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
}

/** Everything that can be searched, in the order of the tabs. */
export const areas: (Area & { key: FoundKind })[] = [
  { key: 'course', title: 'mrl.105055', cover: 'course' },
  { key: 'special', title: 'mrl.105075', cover: 'subject' },
  { key: 'gensee', title: 'mrl.105059', cover: 'gensee' },
  { key: 'exam', title: 'mrl.105054', cover: 'exam' },
  { key: 'class', title: 'mrl.105076', cover: 'class' },
  { key: 'activity', title: 'mrl.105051', cover: 'activity' },
  { key: 'knowledge', title: 'mrl.114314' },
  { key: 'competition', title: 'mrl.125011', cover: 'match' },
  { key: 'knowledgeOperation', title: 'mrl.105081', cover: 'course', needs: 'knowledgeIsOpen' },
  { key: 'question', title: 'mrl.105086' },
  { key: 'article', title: 'mrl.105081' },
  { key: 'topic', title: 'mrl.105179' },
  { key: 'expert', title: 'mrl.105102', cover: 'user' },
  { key: 'shop', title: 'mrl.107742', cover: 'course' },
  { key: 'identify', title: 'mrl.387018776274669568' },
  { key: 'knowledgeCircle', title: 'mrl.107374', cover: 'course', needs: 'communityIsOpen' },
  { key: 'knowledgeCase', title: 'mrl.477967888544829440' },
  { key: 'aiCoach', title: 'mrl.399446444995645440', needs: 'coachSwitch' },
  { key: 'aiLadderPlayer', title: 'mrl.442830297566941184', needs: 'ladderSwitch' },
  { key: 'randomConnection', title: 'mrl.397343307962912768', needs: 'practiceIsOpen' },
  { key: 'menuDir', title: 'mrl.397343274999877632', needs: 'practiceIsOpen' },
  { key: 'simulatedExam', title: 'mrl.397343224852779008', needs: 'practiceIsOpen' },
  { key: 'pkGame', title: 'mrl.283436648652476416' },
  { key: 'practicePass', title: 'mrl.325857963828973568' },
  { key: 'answerPractice', title: 'mrl.272964957665103872' },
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
export function openFound({ key }: Area, items: SearchResultItem[], index: number): void {
  const home = useHomeStore()
  const item = items[index]!
  const rows = items as unknown as Record<string, unknown>[]
  if (key === 'course') Object.assign(home, { homeCourseList: rows, searchCourseListSelectIndex: index })
  if (key === 'knowledge') {
    home.homeKnowledgeList = rows
    void openKnowledge(item as unknown as KnowledgeInfo, { key: 'searchList', index })
  } else void foundThings[key as FoundKind](item.id, item.type)
}
