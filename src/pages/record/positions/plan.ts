import { t } from '@/common/i18n/i18n'
import { COURSE, EXAM, HOMEWORK, isFinished, SUBJECT } from '@/components/study/positions/order'
import type { PositionBasicInfo, PositionChapter, PositionSection } from './positions.api'

export const kinds: Readonly<Record<number, string | undefined>> = { [COURSE]: 'mrl.105055', [SUBJECT]: 'mrl.105075', [HOMEWORK]: 'mrl.record.homework', [EXAM]: 'mrl.105054' }

interface State { text: string; look: string }
const [WAITS, BEGUN, DONE] = [{ text: 'mrl.105058', look: '' }, { text: 'mrl.105143', look: 'theme' }, { text: 'mrl.105094', look: 'success' }]
const STUDY: (State | undefined)[] = [WAITS, BEGUN, DONE, undefined, DONE]
const STATES: Record<number, (State | undefined)[]> = {
  [COURSE]: STUDY, [SUBJECT]: STUDY, [HOMEWORK]: [WAITS, DONE, undefined, { text: 'mrl.105078', look: 'warn' }, { text: 'mrl.202405', look: 'danger' }], [EXAM]: [{ text: 'mrl.105136', look: '' }, DONE],
}
/** Each kind numbers its states in its own way. */
export const stateOf = ({ businessType, finishStatus }: PositionSection): State | undefined => STATES[businessType]?.[finishStatus ?? 0]

const sectionsOf = ({ positionSections }: PositionChapter) => positionSections ?? []

/** The chapter that stands open at first: where the member was last. */
export const activeChapter = (chapters: readonly PositionChapter[], { lessonLocation }: PositionBasicInfo): string | undefined =>
  (chapters.find((chapter) => sectionsOf(chapter).some(({ businessId }) => businessId === lessonLocation)) ?? chapters[0])?.id

/** Without an order nothing has a lock. */
export function lockOf(chapter: PositionChapter, { learnSequence, lessonLocation }: PositionBasicInfo): 'open' | 'closed' | undefined {
  if (!learnSequence) return undefined
  return sectionsOf(chapter).some((section) => section.businessId === lessonLocation || (section.require && isFinished(section))) ? 'open' : 'closed'
}

/** "2分5秒" */
export const lengthOf = (seconds = 0): string => `${Math.floor(seconds / 60)}${t('mrl.course.minute')}${seconds % 60}${t('mrl.course.second')}`
const LONG = 10
export const cutName = (name: string): string => (name.length > LONG ? `${name.slice(0, LONG)}...` : name)
