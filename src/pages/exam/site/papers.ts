/*
 * Writes the papers of the three exams as short plans and expands them into the questions that the
 * server would send, with ids, options, points and both languages. make builds a question and
 * calls itself for the parts of a composite one, optionsOf lays out its options, and makePapers
 * files the results by exam id. judge later reads the same option layout, so a change to optionsOf
 * must be matched there.
 */
import type { OrderEntry, QuestionType, ServerOption, ServerQuestion } from '../shared/exam.types'
import { bilingual, type Company, makeId } from '~/local/site/types'

type Words = readonly [zh: string, en: string]

interface Plan {
  type: QuestionType
  text: Words
  /** The right ones first; the place on the paper follows the order list. */
  options?: Words[]
  /** How many of them are right. */
  right?: number
  /** What types 3, 4, 5 and 8 hold as their reference. */
  answer?: Words
  media?: 'sound' | 'video'
  why?: Words
  /**
   * In hundredths of a point. Without it types 2 and 10 get 400 and the others 200; type 6 ignores
   * it and takes the sum of its subs.
   */
  score?: number
  subs?: Plan[]
}

/**
 * The right option has to be written first, because optionsOf marks options as right by their
 * place alone.
 */
const one = (text: Words, options: Words[], why?: Words): Plan => ({ type: 1, text, options, right: 1, why })
const many = (text: Words, options: Words[], right: number, type: 2 | 10 = 2): Plan => ({ type, text, options, right })
const both = (text: string): Words => [text, text]

/**
 * Covers the question types between them, with a composite as the ninth entry. Its points add up
 * to 5400, of which 3000 wait for a marker.
 */
const safety: Plan[] = [
  one(
    ['上锁挂牌时，钥匙由谁保管？', 'Who keeps the key of a lock?'],
    [
      ['上锁的人本人', 'Whoever put it on'],
      ['班组长', 'The team leader'],
      ['设备供应商', 'The supplier'],
    ],
    ['谁上锁，谁保管钥匙，谁解锁。', 'Whoever locks keeps the key and unlocks.'],
  ),
  {
    ...one(
      ['听录音，安全早会首先提醒的是什么？', 'Listen: what does the morning talk begin with?'],
      [
        ['检查防护用品', 'Check your protective gear'],
        ['报产量', 'Report the output'],
        ['排班', 'Plan the shifts'],
      ],
    ),
    media: 'sound',
  },
  many(
    ['进入总装车间必须佩戴哪些防护用品？', 'What must you wear in the assembly hall?'],
    [
      ['安全帽', 'Helmet'],
      ['防砸鞋', 'Safety shoes'],
      ['护目镜', 'Goggles'],
      ['围巾', 'Scarf'],
    ],
    3,
  ),
  many(
    ['发现漏油，哪些做法是正确的？', 'You find an oil leak. What is right?'],
    [
      ['放置警示牌', 'Put up a warning sign'],
      ['报告班组长', 'Tell the team leader'],
      ['用水冲走', 'Wash it away with water'],
    ],
    2,
    10,
  ),
  {
    type: 3,
    text: ['设备试启动不动，说明已经安全隔离。', 'If the machine does not start when tried, it is safely cut off.'],
    answer: both('1'),
  },
  {
    type: 8,
    text: ['请按顺序排列上锁挂牌的步骤。', 'Put the steps of a lock-out in order.'],
    options: [
      ['停机', 'Stop the machine'],
      ['断开能源', 'Cut the energy'],
      ['上锁并挂牌', 'Lock and tag'],
      ['告知受影响的同事', 'Tell those affected'],
    ],
    answer: both('3|0|1|2|'),
  },
  {
    type: 4,
    text: ['应急集合点在（&nbsp; &nbsp;）门外，负责人是（）。', 'We gather outside gate (), led by the ().'],
    answer: ['2 号|班组长', '2|team leader'],
  },
  {
    type: 5,
    text: [
      '用自己的话写出您岗位上最大的风险，可以附照片。',
      'Describe the greatest risk at your own place; add photos if you like.',
    ],
    answer: ['能说出具体设备、伤害方式和防护措施。', 'Names the machine, the harm and the protection.'],
    score: 2000,
  },
  {
    type: 6,
    text: [
      '阅读材料：3 月 12 日夜班，小王未挂牌进入冲压机检修，同事误启动设备，所幸无人受伤。',
      'Read: on 12 March a colleague repaired a press without a tag; somebody started it. Nobody was hurt.',
    ],
    subs: [
      one(
        ['直接原因是什么？', 'What was the direct cause?'],
        [
          ['没有上锁挂牌', 'No lock and no tag'],
          ['夜班太长', 'A long night shift'],
          ['设备太旧', 'An old machine'],
        ],
      ),
      many(
        ['哪些措施可以避免？', 'What would have prevented it?'],
        [
          ['上锁挂牌', 'Lock and tag'],
          ['启动前喊话确认', 'Call out before starting'],
          ['加快检修', 'Repair faster'],
        ],
        2,
      ),
      {
        type: 5,
        text: ['您会怎样提醒小王？', 'What would you tell the colleague?'],
        answer: ['尊重、具体、可执行。', 'Respectful, concrete, doable.'],
        score: 1000,
      },
    ],
  },
]
const quality: Plan[] = [
  one(
    ['找出主要问题时用哪种图？', 'Which chart finds the main problems?'],
    [
      ['排列图', 'Pareto chart'],
      ['散布图', 'Scatter diagram'],
      ['控制图', 'Control chart'],
    ],
  ),
  {
    ...one(
      ['看视频，扭矩扳手多久校准一次？', 'Watch: how often is the torque wrench calibrated?'],
      [
        ['每月', 'Monthly'],
        ['每年', 'Yearly'],
        ['从不', 'Never'],
      ],
    ),
    media: 'video',
  },
  { type: 3, text: ['因果图又叫鱼骨图。', 'A cause-and-effect diagram is also called a fishbone.'], answer: both('1') },
]
/** A long paper: turning its pages must stay as quick as with three questions. */
const yearly: Plan[] = Array.from({ length: 200 }, (_, n) =>
  one(
    [
      `第 ${n + 1} 题：M${6 + (n % 5) * 2} 螺栓的标准扭矩是多少？`,
      `${n + 1}: what is the torque of an M${6 + (n % 5) * 2} bolt?`,
    ],
    [10, 25, 50].map((value) => both(`${value + (n % 5)} N·m`)),
  ),
)

/**
 * The shape depends on the type. Types 3, 4 and 5 have a single entry that holds the reference
 * answer. Choice questions mark the first ones as right and shift the display order: with 4
 * options and 3 right the orders are 1, 2, 3, 0, so the wrong one is shown first.
 */
function optionsOf({ type, options = [], right = 0, answer }: Plan, id: string): ServerOption[] {
  const option = (n: number, [zh, en]: Words, more: Partial<ServerOption>): ServerOption =>
    bilingual({ id: makeId(`option ${id}`, n), name: n + 1, ...more } as ServerOption, { value: [zh, en] })
  if (type === 3) return [option(0, answer!, {})]
  if (type === 4 || type === 5) return [option(0, answer!, {})]
  // The steps come first and the reference answer is the last entry. judge takes it from there,
  // and the paper shown during an attempt leaves it out by the "|" in its value.
  if (type === 8)
    return [...options.map((words, n) => option(n, words, { order: n })), option(options.length, answer!, {})]
  // An administrator shuffles them; here the right ones go to the end.
  return options.map((words, n) =>
    option(n, words, { type: n < right ? '0' : '1', order: (n + options.length - right) % options.length }),
  )
}

/**
 * The key names the paper and n the place in it; together they make the id, so reordering the
 * plans gives questions other ids.
 */
function make(company: Company, key: string, plan: Plan, n: number): ServerQuestion {
  const id = makeId(`question ${key}`, n)
  const {
    type,
    text: [zh, en],
    media,
    why = ['', ''],
    score = type === 2 || type === 10 ? 400 : 200,
    subs = [],
  } = plan
  // Parts get numbers away from the main questions: those of the ninth question, n = 8, are 900,
  // 901 and 902. The first question's parts would start at 100, so a paper with parts should stay
  // within 100 main questions.
  const inside = subs.map((sub, place) =>
    Object.assign(make(company, key, sub, (n + 1) * 100 + place), { parentId: id }),
  )
  // The recording is part of the content in both languages, as a span that carries the id of the
  // company's file.
  const place = media
    ? `<span data-media-id="${company.files[media].id}" data-media-type="${media === 'sound' ? 'mp3' : 'mp4'}"></span>`
    : ''
  return bilingual(
    {
      id,
      type,
      score: type === 6 ? inside.reduce((sum, sub) => sum + sub.score, 0) : score,
      order: n,
      questionAttrCopys: optionsOf(plan, id),
      ...(type === 6 && { subs: inside }),
    } as ServerQuestion,
    {
      content: [`<p>${zh}</p>${place}`, `<p>${en}</p>${place}`],
      parsing: why,
    },
  )
}

export const makePapers = (company: Company) =>
  Object.fromEntries(
    Object.entries({ safety, quality, yearly }).map(([key, plans]) => {
      // The names safety, quality and yearly must also be keys of the company's exams, since they
      // lead to the id under which the book looks a paper up. The paper's own id comes from its
      // length, so the lengths 9, 3 and 200 keep the ids apart.
      const questions = plans.map((plan, n) => make(company, key, plan, n))
      return [
        company.exams[key as keyof Company['exams']].id,
        {
          id: makeId('paper', plans.length),
          questions,
          totalScore: questions.reduce((sum, { score }) => sum + score, 0),
        },
      ]
    }),
  )

/** As an attempt sees it: the questions as they were written, their options from the last to the first. */
export const orderOf = (questions: readonly ServerQuestion[]): OrderEntry[] =>
  questions.map(({ id, questionAttrCopys = [], subs = [] }, order) => ({
    questionId: id,
    order,
    attrOrder: questionAttrCopys.map((option, place) => ({ attrId: option.id, order: -place })),
    subsOrder: orderOf(subs),
  }))

/** Hundredths, or null where a person has to judge. */
export function judge({ type, score, questionAttrCopys = [] }: ServerQuestion, answer: string): number | null {
  const [first] = questionAttrCopys
  // The null puts a handed-in attempt into the waiting status until a marker gives points.
  if (type === 5) return null
  if (type === 4) return answer.split('@answer@').join('|').trim() === first?.value ? score : null
  if (type === 3) return answer === String(first?.value) ? score : 0
  // The reference lists places among the options, counted from 0, while the answer lists names,
  // counted from 1. So "3|0|1|2|" becomes "4,1,2,3"; the filter drops the empty piece after the
  // last bar.
  if (type === 8)
    return answer ===
      String(questionAttrCopys.at(-1)?.value)
        .split('|')
        .filter(Boolean)
        .map((place) => questionAttrCopys[Number(place)]?.name)
        .join()
      ? score
      : 0
  // Both sides are sorted as text, so "3,1" equals "1,3". The sets must be the same: a missing or
  // an extra option gives 0, with no points for a part.
  const right = questionAttrCopys
    .filter((option) => option.type === '0')
    .map(({ name }) => String(name))
    .sort()
    .join()
  return answer.split(',').filter(Boolean).sort().join() === right ? score : 0
}
