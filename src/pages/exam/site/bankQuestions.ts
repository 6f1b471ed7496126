/*
 * Makes up bank questions about the upkeep of gauges, in Chinese and English, without any
 * randomness. The running number alone picks the gauge, the kind of question and the right
 * answers, so tests can work out what a given entry holds.
 */
import { bilingual, type Company, makeId } from '~/local/site/types'

/** A question of the bank as its papers hold it. */
export interface BankQuestion {
  id: string
  questionId: string
  type: number
  content: string
  parsing: string
  /**
   * In choice questions type "0" marks a right option and "1" a wrong one; a true or false
   * question leaves it empty and keeps its answer in value.
   */
  questionAttrCopies: { id: string; name: number; value: string; type: string }[]
}

const tools: [zh: string, en: string][] = [
  ['扭矩扳手', 'torque wrench'],
  ['千分尺', 'micrometer'],
  ['游标卡尺', 'calliper'],
  ['塞尺', 'feeler gauge'],
  ['百分表', 'dial gauge'],
  ['水平仪', 'level'],
  ['硬度计', 'hardness tester'],
]
const days: [zh: string, en: string][] = [
  ['每班', 'each shift'],
  ['每周', 'each week'],
  ['每月', 'each month'],
  ['每年', 'each year'],
]

/** Enough for lists that load on: every third one is true or false, every fifth has several right answers. */
export function makeBankQuestions({ exams }: Company, depot: string, count: number): BankQuestion[] {
  return Array.from({ length: count }, (_, n) => {
    const [tool, toolEn] = tools[n % tools.length]!
    const id = makeId(`bank ${depot}`, n)
    const base = { id: makeId(`bankCopy ${depot}`, n), questionId: id }
    // This case goes first, so number 14, which fits both the third and the fifth pattern, becomes
    // true or false.
    if (n % 3 === 2) {
      // Either 0 or 1, and both the sentence and the stored answer follow it: number 2 is false,
      // number 5 is true.
      const isTrue = n % 2
      return bilingual(
        { ...base, type: 3, questionAttrCopies: [{ id: `${id}-0`, name: 1, value: String(isTrue), type: '' }] },
        {
          content: [
            `<p>${tool}用完后${isTrue ? '应当' : '不必'}擦拭并归位。</p>`,
            `<p>After use the ${toolEn} ${isTrue ? 'is' : 'need not be'} cleaned and put back.</p>`,
          ],
          parsing: ['量具用完都要清洁归位。', 'Every gauge is cleaned and put back.'],
        },
      )
    }
    const several = n % 5 === 4
    // With several answers the next day in the list is right too, wrapping at the end: number 19
    // gives place 3 and then place 0.
    const right = n % days.length
    return bilingual(
      {
        ...base,
        type: several ? 2 : 1,
        questionAttrCopies: days.map(([zh, en], place) =>
          bilingual(
            {
              id: `${id}-${place}`,
              name: place + 1,
              type: place === right || (several && place === (right + 1) % days.length) ? '0' : '1',
            },
            { value: [zh, en] },
          ),
        ),
      },
      {
        content: [
          `<p>（${depot === exams.safety.id ? '安全' : '质量'}）${tool}多久点检一次？${several ? '（多选）' : ''}</p>`,
          `<p>How often is the ${toolEn} checked?${several ? ' (several)' : ''}</p>`,
        ],
        parsing: [`${tool}的点检周期写在量具卡上。`, `The gauge card of the ${toolEn} says it.`],
      },
    )
  })
}
