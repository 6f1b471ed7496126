/*
 * Makes the sample data for spoken practice and judges it by simple rules. The plans become tasks,
 * and some colleagues get finished attempts at each of them; the request handlers then change the
 * same book as members practise. Scores, passes and states are not stored on an attempt but worked
 * out at each read from its answers, its closing time and the book's failures. Clips are copied
 * into a site's store when they are first asked for.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Store } from '~/local/site/store'
import { atHour, bilingual, type Company, makeId, say } from '~/local/site/types'
import { GENERATION_STATUS, type SparringTaskInfo } from '../sparring.types'

/**
 * The order matters: Chinese first, then English, as `say` takes them.
 */
type Words = readonly [zh: string, en: string]
export interface SampleQuestion {
  id: string
  content: string
  /** What a good answer names. */
  answer: string
}
/**
 * Holds more than a member may see; `infoOf` in practice.site.ts takes the questions and the
 * allowance out.
 */
export interface SampleTask extends SparringTaskInfo {
  id: string
  name: string
  scenes: string
  target: string
  /** Attempts that each member has. */
  attempts?: number
  questions: SampleQuestion[]
  /** Comes up out of the dialogue. */
  further?: SampleQuestion
}
export interface GivenAnswer {
  id: string
  question: SampleQuestion
  answer: string
  duration: number
  /** Given by hand, whatever was said. */
  score?: number
  /** The recording, once it has come. */
  fileId?: string
}
/**
 * `task` is the book's own object and not a copy, because the ranking compares by identity. An
 * attempt without `closed` is still open.
 */
export interface Attempt {
  id: string
  task: SampleTask
  memberId: string
  time: number
  /** Indexes of its questions. */
  seq: number[]
  answers: GivenAnswer[]
  useTime: number
  /** When it was handed in. */
  closed?: number
}

/**
 * Found from this module's own place, so the directory in which the site was started does not
 * matter.
 */
const folder = join(import.meta.dirname, 'media')
/** Questions are spoken, or asked by a digital person; the clips come with this area. */
export const CLIPS = { sound: 'question.mp3', person: 'question.mp4', idle: 'idle.mp4' } as const
/**
 * Milliseconds, and the same for each clip: no file is measured.
 */
export const CLIP_LENGTH = 4000
/**
 * Kept for each store, since an id from one store means nothing in another. Within a store a clip
 * is read from disk and added once.
 */
const clips = new Map<Store, Map<string, string>>()
/** Id of the stored clip. */
export function clipIn(store: Store, name: keyof typeof CLIPS): string {
  const own = clips.get(store) ?? new Map<string, string>()
  clips.set(store, own)
  if (!own.has(name)) own.set(name, store.add(CLIPS[name], readFileSync(join(folder, CLIPS[name]))).id)
  return own.get(name)!
}

interface Plan {
  name: Words
  scenes: Words
  target: Words
  questions: readonly (readonly [question: Words, answer: Words])[]
  more: Partial<SparringTaskInfo> & { attempts?: number; hasPerson?: true; hasFurther?: true }
}

/**
 * The position of a plan goes into the ids of its task and questions, so a new plan belongs at the
 * end if the present ids are to stay.
 */
const plans: readonly Plan[] = [
  {
    name: ['班前会安全提醒', 'Safety Words before the Shift'],
    scenes: ['您是班组长，今天有两位新同事第一次上岗。', 'You lead the shift. Two new colleagues begin today.'],
    target: [
      '<p>在两分钟内讲清：</p><ul><li>今天最大的风险</li><li>上锁挂牌的六个步骤</li></ul>',
      '<p>In two minutes, make clear:</p><ul><li>the greatest risk today</li><li>the six steps of a lock-out</li></ul>',
    ],
    questions: [
      [
        ['今天上岗前，我们最需要注意什么？', 'What matters most before we start today?'],
        [
          '先说风险，再说做法：设备检修时必须上锁挂牌。',
          'First the risk, then what to do: lock out machines that are repaired.',
        ],
      ],
      [
        ['上锁挂牌有几步？请说给我听。', 'How many steps has a lock-out? Tell me.'],
        ['六步：告知、停机、断能、上锁、释放残余能量、试启动。', 'Six: tell, stop, cut off, lock, release, try.'],
      ],
    ],
    more: { taskType: 2, enableLink: 1, fileType: 2, status: 2 },
  },
  {
    name: ['接待客户参观车间', 'A Customer Visits the Hall'],
    scenes: [
      '客户第一次来工厂，想了解质量怎样保证。',
      'A customer is here for the first time and asks how quality is kept.',
    ],
    target: ['<p>让客户放心，并约定下一步。</p>', '<p>Win trust, and agree on the next step.</p>'],
    questions: [
      [
        ['你们怎样保证每一颗螺栓都拧紧了？', 'How do you make sure that each bolt is tight?'],
        [
          '扭矩扳手每周校准，关键部位双人确认。',
          'Torque wrenches are calibrated each week; two people check what is critical.',
        ],
      ],
    ],
    more: { taskType: 3, enableNext: 1, hasPerson: true, hasFurther: true, status: 2 },
  },
  {
    name: ['班组长口语考试', 'Oral Exam for Team Leaders'],
    scenes: ['考官扮演一位迟到的员工。', 'The examiner plays a colleague who comes late.'],
    target: ['<p>先听，再说规则，最后达成约定。</p>', '<p>Listen first, then name the rule, then agree.</p>'],
    questions: [
      [
        ['对不起，我今天又迟到了，路上堵车。', 'Sorry, I am late again. The traffic was bad.'],
        ['', ''],
      ],
      [
        ['那您希望我怎么做？', 'What do you want me to do, then?'],
        ['', ''],
      ],
    ],
    more: { taskType: 1, limitTime: 180, attempts: 3, fileType: 3, status: 2 },
  },
]

/** All spoken practice of the company. Tests read and set it with `site.state('practice', makePracticeBook)`. */
export function makePracticeBook({ members }: Company) {
  // The name carries the numbers that tell questions apart: the second question of the third plan
  // is `sparringQuestion2-1`.
  const question = (name: string, [content, answer]: readonly [Words, Words]): SampleQuestion =>
    bilingual({ id: makeId(name, 0) }, { content, answer })
  const tasks = plans.map(({ name, scenes, target, questions, more }, n): SampleTask => {
    // The two switches only steer what is built here and must not end up in the task.
    const { hasPerson, hasFurther, ...info } = more
    return bilingual(
      {
        id: makeId('sparringTask', n),
        questionNum: questions.length,
        startTime: atHour(-20, 9),
        endTime: atHour(40, 18),
        ...info,
        taskType: info.taskType!,
        digitalWaitUrl: hasPerson && CLIPS.idle,
        questions: questions.map((one, at) => question(`sparringQuestion${n}-${at}`, one)),
        further: hasFurther
          ? question(`sparringFurther${n}`, [
              ['您刚才提到校准，多久做一次？', 'You spoke of calibration. How often is it done?'],
              ['每周一次，并留下记录。', 'Each week, with a record.'],
            ])
          : undefined,
      },
      { name, scenes, target },
    ) as SampleTask
  })
  // Five colleagues at most, from the second member on. Their scores fall from 94 to 70 in steps
  // of 6, and their times rise from 60 by 17. `closed: 1` lies so far back that the judgement
  // counts as done.
  const attempts: Attempt[] = []
  let count = 0
  // Records and answers share one count: the first record takes 0, its two answers 1 and 2, the
  // next record 3. Later ids go on from there.
  const nextId = (kind: string) => makeId(kind, count++)
  // Colleagues have practised before: the ranking has something to show.
  for (const [n, member] of members.slice(1, 6).entries())
    for (const task of tasks)
      attempts.push({
        id: nextId('sparringRecord'),
        task,
        memberId: member.id,
        time: atHour(-3 - n, 10),
        seq: task.questions.map((_, at) => at),
        answers: task.questions.map((one) => ({
          id: nextId('sparringAnswer'),
          question: one,
          // A getter, so the words are chosen at each read and not once while the book is made.
          get answer() {
            return one.answer || say('我理解，我们一起想办法。', 'I see. Let us find a way together.')
          },
          duration: 12 + n,
          score: 94 - n * 6,
        })),
        useTime: 60 + n * 17,
        closed: 1,
      })
  return {
    tasks,
    attempts,
    /** Milliseconds that a judgement takes. */
    judging: 1500,
    /** Answers and attempts whose judgement fails, until it is asked for anew. */
    fails: new Set<string>(),
    /** Attempts that the service has ended. */
    ended: new Set<string>(),
    /** Bodies that came with a mark, by it: what is sent again is stored once. */
    marks: new Map<string, unknown>(),
    nextId,
  }
}
export type PracticeBook = ReturnType<typeof makePracticeBook>

/**
 * Compared with the rounded total, so an average of 59.5 passes. An answer without a score of its
 * own needs two characters for 60 and reaches the cap of 98 at forty.
 */
const PASSED = 60
/** Says more, gets more: enough to show what a judge does. */
export const scoreOf = ({ answer, score }: GivenAnswer): number => score ?? Math.min(98, 58 + [...answer].length)
/**
 * Scores of 94 and 61 average 77.5 and give 78. Without answers the total is 0, as the division
 * would give NaN.
 */
export const totalOf = ({ answers }: Attempt): number =>
  answers.length ? Math.round(answers.reduce((sum, one) => sum + scoreOf(one), 0) / answers.length) : 0
export const isPassed = (attempt: Attempt): 0 | 1 => (totalOf(attempt) >= PASSED ? 1 : 0)

/**
 * The order of the checks decides: an open attempt has no result even if its id is among the
 * failures. Closed at 10,000 with 1500 for judging, it is under way until 11,499 and done from
 * 11,500. A `closed` of 0 would count as open.
 */
export function codeOf({ fails, judging }: PracticeBook, { id, closed }: Pick<Attempt, 'id' | 'closed'>): number {
  if (!closed) return GENERATION_STATUS.NOT_EXIST
  if (fails.has(id)) return GENERATION_STATUS.FAIL
  return Date.now() < closed + judging ? GENERATION_STATUS.GENNING : GENERATION_STATUS.SUCCESS
}
