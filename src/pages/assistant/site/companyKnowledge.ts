/*
 * Finds the passages and courses that share pieces of text with a question, and writes an answer
 * from them. The question is cut into pieces, everyday ones are dropped, and entries rank by how
 * many of the rest they contain; those with none are left out. `lookUp` keeps at most three
 * passages and three courses for `writeAnswer`, while `findThings` ranks every kind of thing in
 * the same way without a limit.
 */
import type { StoredFile } from '~/local/site/media'
import { type Company, say, type Thing } from '~/local/site/types'

/** What stands in the company's documents, and where. */
interface Passage {
  /**
   * A key into the company's `files`; `lookUp` puts the stored file in its place.
   */
  file: 'pdf' | 'rules'
  page: number
  /**
   * Spread into `say`, so the order of the two must stay.
   */
  text: readonly [zh: string, en: string]
}
const PASSAGES: Passage[] = [
  {
    file: 'pdf',
    page: 2,
    text: [
      '装配前检查扭矩扳手的校准标签，过期的扳手不得使用',
      'Check the calibration label of the torque wrench before assembly; never use one that has run out',
    ],
  },
  {
    file: 'pdf',
    page: 3,
    text: [
      '螺栓按对角顺序分三次紧固：30%、70%、100%，听到“咔嗒”一声后停止施力',
      'Tighten bolts crosswise in three steps: 30, 70 and 100 %, and stop when the wrench clicks',
    ],
  },
  {
    file: 'pdf',
    page: 5,
    text: [
      '每班首件由班组长复检并签字；抽检偏差超过百分之五时全数复检，这是质量检验的底线',
      'The team leader checks and signs the first part of each shift; for quality, a deviation over 5 % means checking all parts',
    ],
  },
  {
    file: 'pdf',
    page: 6,
    text: [
      '发现滑牙、断裂或扭矩异常时立即停线，挂上红色标签，通知质量管理部',
      'Stop the line at once when a thread strips, a bolt breaks or the torque is off; hang up a red tag and tell quality',
    ],
  },
  {
    file: 'rules',
    page: 1,
    text: [
      '凡进入设备内部检修、清理或调整，都必须先上锁挂牌，安全由上锁的人本人负责',
      'Lock and tag a machine before you reach into it for repair, cleaning or setting; safety rests with whoever locks it',
    ],
  },
  {
    file: 'rules',
    page: 1,
    text: [
      '上锁挂牌的六个步骤：告知同事、正常停机、断开能源、挂上本人的锁和牌、释放残余能量、试启动',
      'The six steps of a lock-out: tell your colleagues, stop the machine, cut the energy, lock and tag, release what is left, try to start',
    ],
  },
  {
    file: 'rules',
    page: 3,
    text: [
      '安全检查表列出每种能源的隔离点：配电柜 3 号，压缩空气阀 A-12',
      'The safety checklist names where each energy is cut off: cabinet 3, compressed air at valve A-12',
    ],
  },
]

/** Chinese is compared by pairs of signs, English by words. */
const piecesOf = (text: string): string[] => [
  ...(text.match(/[\u4e00-\u9fff]+/g) ?? []).flatMap((run) =>
    Array.from({ length: run.length - 1 }, (_, n) => run.slice(n, n + 2)),
  ),
  ...(text.toLowerCase().match(/[a-z]{4,}/g) ?? []),
]
/**
 * Each Chinese entry has two signs, because it is compared with whole pieces: one of three signs
 * would match none. English words under four letters need no entry, as `piecesOf` leaves them out.
 */
const COMMON = [
  '怎么',
  '什么',
  '哪些',
  '一下',
  '搜索',
  '我们',
  '可以',
  '课程',
  'what',
  'which',
  'does',
  'with',
  'have',
  'about',
]
/**
 * Each piece counts once, however often the text has it, and also inside longer words: `bolt` is
 * found in "bolts", but `bolts` not in "bolt".
 */
const likeness = (question: string[], text: string) => {
  const own = text.toLowerCase()
  return question.filter((piece) => own.includes(piece)).length
}
/**
 * Equal scores keep the order of the list, as the sort is stable. A question without usable pieces
 * finds nothing, not everything.
 */
function best<T>(question: string, list: readonly T[], textOf: (item: T) => string): T[] {
  // The set keeps a repeated word from counting twice. "螺栓按什么顺序紧固" gives eight pairs; 什么 is
  // dropped, and of the other seven the passage on tightening bolts has 螺栓, 栓按, 顺序 and 紧固, which
  // scores 4.
  const pieces = [...new Set(piecesOf(question))].filter((piece) => !COMMON.includes(piece))
  return list
    .map((item) => ({ item, score: likeness(pieces, textOf(item)) }))
    .filter(({ score }) => score)
    .sort((a, b) => b.score - a.score)
    .map(({ item }) => item)
}

export interface Found {
  passages: { file: StoredFile; page: number; text: string }[]
  courses: Thing[]
}
/**
 * Passages are compared in the wording that `say` returns, and the same wording is handed on.
 */
export const lookUp = ({ files, courses }: Company, question: string): Found => ({
  passages: best(question, PASSAGES, ({ text }) => say(...text))
    .slice(0, 3)
    .map(({ file, page, text }) => ({ file: files[file], page, text: say(...text) })),
  courses: best(question, Object.values(courses), ({ name, description }) => name + description).slice(0, 3),
})

/** An answer out of what was found, as models write it. */
export function writeAnswer(question: string, { passages, courses }: Found): string {
  // The prefix is only kept out of the quoted question; the search is already done by now.
  const asked = question.replace(/^搜索一下：/, '')
  if (!passages.length && !courses.length)
    return say(
      `公司的资料里还没有关于“${asked}”的内容。\n\n您可以换个说法，或者问问安全、质量、装配方面的问题。`,
      `The company's documents say nothing about “${asked}” yet.\n\nTry other words, or ask about safety, quality or assembly.`,
    )
  const points = passages.map(({ text, page, file }, n) =>
    say(`${n + 1}. ${text}（《${file.filename}》第 ${page} 页）`, `${n + 1}. ${text} (${file.filename}, page ${page})`),
  )
  // With courses alone `points` is empty, with passages alone `courses.length` is 0; the filter
  // drops either, so no blank paragraph or "0" appears.
  return [
    say(`关于“${asked}”，公司的资料是这样说的：`, `This is what the company's documents say about “${asked}”:`),
    points.join('\n'),
    courses.length &&
      `${say('**可以继续学习**', '**Go on with**')}\n\n${courses.map(({ name }) => `- ${name}`).join('\n')}`,
  ]
    .filter(Boolean)
    .join('\n\n')
}

/** Everything that a search finds, numbered as the assistant's search numbers it. */
export function findThings(company: Company, keywords: string) {
  const of = (resourceType: number, things: Record<string, Thing>) =>
    Object.values(things).map(({ id, name, cover, description }) => ({
      id,
      resourceType,
      name,
      coverPath: cover,
      description,
    }))
  // The numbers are not consecutive: 10 is left out, and topics have 11.
  const all = [
    ...of(1, company.courses),
    ...of(2, company.subjects),
    ...of(3, company.liveClasses),
    ...of(4, company.knowledge),
    ...of(5, company.competitions),
    ...of(6, company.exams),
    ...of(7, company.surveys),
    ...of(8, company.classes),
    ...of(9, company.questions),
    ...of(11, company.topics),
  ]
  // The description helps in ranking and is then taken off the result. Empty keywords find
  // nothing.
  return best(keywords, all, ({ name, description }) => name + description).map(({ description: _, ...item }) =>
    item.resourceType === 4 ? { ...item, knowledgeType: 3 } : item,
  )
}
