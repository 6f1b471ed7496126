import { t } from '@/common/i18n/i18n'
import type { PersonInfo, StudyBillContainer } from './bill.api'

interface Fact {
  text: string
  field: string
  /** A name: without one there is nothing to say. */ isName?: boolean
  /** Percent, drawn as a ring. */ isRate?: boolean
}
const name = (field: string): Fact => ({ text: `mrl.bill.${field}`, field, isName: true })
const figure = (field: string): Fact => ({ text: `mrl.bill.${field}`, field })
const rate = (field: string): Fact => ({ text: `mrl.bill.${field}`, field, isRate: true })

/** What each slide of figures tells, by its code. */
const FACTS: Record<string, Fact[]> = {
  class: [name('firstclassname'), figure('graduatetotal'), name('firstojtname'), figure('ojttotal')],
  exam: [name('passexamname'), figure('passexamcnt'), name('gameexamname'), figure('gamecnt'), figure('experience')],
  knowledge: [
    name('knowledgename'),
    figure('knowledgecnt'),
    name('rewardname'),
    figure('rewardcount'),
    figure('rewardintegralamount'),
  ],
  task: [
    name('taskname'),
    figure('taskfinishcnt'),
    rate('taskfinishrate'),
    name('positionname'),
    rate('positionstudyprogress'),
    figure('coursepositiontime'),
  ],
  question: [
    name('questionname'),
    figure('contentcnt'),
    figure('visitcount'),
    name('uploadknowledgename'),
    figure('uploadknowcount'),
    figure('browsecount'),
  ],
}
export const OWN_WORDS = 'custom'

/** A slide of zeros would only make the member sad; one of an unknown kind has no look. */
export function hasNothingToShow({ code, extraParam }: StudyBillContainer, person: PersonInfo): boolean {
  if (code === OWN_WORDS) return !extraParam?.title && !extraParam?.content
  return !FACTS[code]?.some(({ field }) => (typeof person[field] === 'string' ? person[field] : Number(person[field])))
}

export interface BillLine {
  field: string
  before: string
  value: string
  after: string
  isName?: boolean
  rate?: number
}
/** The sentences of a slide, cut around what stands out in each. */
export function linesOf(code: string, person: PersonInfo): BillLine[] {
  return (FACTS[code] ?? [])
    .filter(({ field, isName }) => !isName || person[field])
    .map(({ text, field, isName, isRate }) => {
      const value = String(person[field] || 0)
      const [before = '', after = ''] = t(text).split('{0}')
      return {
        field,
        before,
        after,
        isName,
        value: isRate ? `${value}%` : value,
        rate: isRate ? Number(value) || 0 : undefined,
      }
    })
}
