/*
 * Builds a fixed bank of 200 practice questions in two languages and turns them into the form the
 * service sends. Four lists are computed from tables of figures, a fifth holds written essays;
 * `mix` interleaves them and their place in the result gives them their ids. Nothing is random, so
 * the same questions come out under the same places each time.
 */
import { makeId, say } from '~/local/site/types'

type Words = readonly [zh: string, en: string]
export interface BankQuestion {
  id: string
  type: 1 | 2 | 3 | 5
  content: Words
  parsing: Words
  /** The right one of a true or false question is the only option. */
  options: { text: Words; isRight: boolean }[]
  /**
   * Set for type 3 only, whose `options` stay empty: `toQuestion` makes the single option from it,
   * with key 1 for true and 0 for false.
   */
  isTrue?: boolean
}
type Made = Omit<BankQuestion, 'id'>

const both = (text: string): Words => [text, text]
/**
 * `toFixed` gives a text with trailing zeros; `Number` takes them off again, so 40.0 reads 40.
 */
const round = (value: number, digits = 0) => Number(value.toFixed(digits))
/** The right figure among near ones, not always in the same place. */
const figures = (right: number, unit: string, n: number, digits = 0) => {
  // The right figure comes first and is rounded like the others, so that the comparison below
  // holds.
  const all = [right, right * 1.25, right * 0.8, right * 1.5].map((value) => round(value, digits))
  return all.map((_, place) => {
    // Turns the list by `n` places: with n = 1 the right figure, first in `all`, ends up last of
    // the four.
    const value = all[(place + n) % all.length]!
    return { text: both(`${value} ${unit}`), isRight: value === all[0] }
  })
}

const speeds: Made[] = [60, 80, 100, 120, 150, 180, 200].flatMap((cut, row) =>
  [12, 16, 20, 25, 32, 40, 50, 63, 80].map((diameter, column): Made => {
    // For 60 m/min and 12 mm: 60,000 ÷ 37.70 ≈ 1592 r/min.
    const right = round((1000 * cut) / (Math.PI * diameter))
    return {
      type: 1,
      content: [
        `工件直径 ${diameter} mm，切削速度 ${cut} m/min，主轴转速约为多少？`,
        `A part of ${diameter} mm is cut at ${cut} m/min. How fast does the spindle turn?`,
      ],
      parsing: both(`n = 1000 × ${cut} ÷ (3.14 × ${diameter}) ≈ ${right} r/min`),
      options: figures(right, 'r/min', row + column),
    }
  }),
)
const feeds: Made[] = [400, 500, 630, 800, 1000, 1250].flatMap((speed, row) =>
  [0.1, 0.15, 0.2, 0.25, 0.3, 0.35, 0.4].map((feed, column): Made => {
    const right = round(speed * feed, 1)
    return {
      type: 1,
      content: [
        `主轴 ${speed} r/min，每转进给 ${feed} mm，进给速度是多少？`,
        `At ${speed} r/min and ${feed} mm a turn: how fast is the feed?`,
      ],
      parsing: both(`${speed} × ${feed} = ${right} mm/min`),
      options: figures(right, 'mm/min', row + column, 1),
    }
  }),
)
const fits: Made[] = [10, 16, 20, 25, 30, 35, 40, 45, 50, 60].flatMap((size) =>
  [0.01, 0.02, 0.03, 0.05].map((limit): Made => {
    // The first two lie within the limits, the last two outside. For 20 ±0.02 they are 19.98 and
    // 20.01, then 20.03 and 19.96.
    const sizes = [size - limit, size + limit / 2, size + limit * 1.5, size - limit * 2]
    return {
      type: 2,
      content: [
        `图纸要求 Ø${size} ±${limit} mm，下列哪些尺寸合格？`,
        `The drawing says Ø${size} ±${limit} mm. Which of these pass?`,
      ],
      parsing: both(`${round(size - limit, 3)} – ${round(size + limit, 3)} mm`),
      options: sizes.map((value, place) => ({ text: both(`Ø${value.toFixed(3)}`), isRight: place < 2 })),
    }
  }),
)
const inches: Made[] = Array.from({ length: 60 }, (_, n): Made => {
  // Two statements in three are true. A false one is 0.5 mm too high: for n = 1, 0.2 inches are
  // 5.08 mm and the text says 5.58.
  const isTrue = n % 3 !== 1
  // `n + 1` counts tenths of an inch, hence 2.54 and not 25.4.
  const right = round((n + 1) * 2.54, 2)
  return {
    type: 3,
    content: [
      `${round((n + 1) / 10, 1)} 英寸等于 ${isTrue ? right : round(right + 0.5, 2)} 毫米。`,
      `${round((n + 1) / 10, 1)} inches are ${isTrue ? right : round(right + 0.5, 2)} millimetres.`,
    ],
    parsing: both(`${round((n + 1) / 10, 1)} × 25.4 = ${right}`),
    options: [],
    isTrue,
  }
})
const essays: Made[] = (
  [
    [
      '首件尺寸超差，您会按什么顺序检查？',
      'The first part is off. What do you check, and in which order?',
      '先复测，再查刀具磨损、刀补和装夹，最后查程序。',
      'Measure again; then tool wear, offsets and clamping; the program last.',
    ],
    [
      '为什么急停后必须重新回参考点？',
      'Why must the machine go home after an emergency stop?',
      '急停后坐标可能丢失，不回参考点会撞刀。',
      'It may have lost its position, and the tool could crash.',
    ],
    [
      '换班时您要交接哪些内容？',
      'What do you hand over at the end of a shift?',
      '在制件状态、刀具寿命、异常和未完成的点检。',
      'Parts under way, tool life, what was unusual, checks still open.',
    ],
  ] as const
).flatMap(([zh, en, answerZh, answerEn]): Made[] => [
  {
    type: 5,
    content: [zh, en],
    parsing: [answerZh, answerEn],
    options: [{ text: [answerZh, answerEn], isRight: true }],
  },
])

/** Mixed, as a bank is: 200 questions, an essay among the first ten. */
function mix(): Made[] {
  // Copies, because the loop below empties them.
  const kinds = [speeds, feeds, fits, inches].map((list) => [...list])
  const mixed: Made[] = []
  // Takes one from each list per round; a list that has run out adds nothing while the longer ones
  // go on.
  while (kinds.some(({ length }) => length)) for (const list of kinds) mixed.push(...list.splice(0, 1))
  // The essays land at places 4, 64 and 124. Each insertion moves only what comes after it, so the
  // earlier ones stay put.
  essays.forEach((essay, n) => mixed.splice(4 + n * 60, 0, essay))
  // 63 + 42 + 40 + 60 computed questions and 3 essays make 208; the last eight fall away.
  return mixed.slice(0, 200)
}
/**
 * The id follows from the place, so a question added or moved further up gives other ids to those
 * behind it.
 */
export const BANK: BankQuestion[] = mix().map((made, n) => ({ ...made, id: makeId('coachQuestion', n) }))

/** As the service sends it. */
export const toQuestion = ({ id, type, content, parsing, options, isTrue }: BankQuestion, sequence: number) => ({
  id,
  type,
  sequence,
  content: `<p>${say(...content)}</p>`,
  parsing: `<p>${say(...parsing)}</p>`,
  attrs:
    type === 3
      ? [{ name: Number(isTrue), value: '', type: 0 }]
      : options.map(({ text, isRight }, name) => ({ name, value: say(...text), type: isRight ? 0 : 1 })),
})
