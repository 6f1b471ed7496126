/*
 * Turns one fixed list of questions into papers and judges the answers given to them. A paper
 * takes questions from the start of the list, in order, with the star marks turned into `isRight`.
 * Options are named by their place, and an answer is a comma-separated list of those names;
 * building and judging both depend on this.
 */
import { bilingual, makeId } from '~/local/site/types'

type Words = readonly [zh: string, en: string]
/** What battles, games and practices ask; an option is right when it begins with "*". */
const QUESTIONS: readonly (readonly [asks: Words, ...options: Words[]])[] = [
  [
    ['扭矩扳手多久校准一次？', 'How often is a torque wrench calibrated?'],
    ['每班', 'Each shift'],
    ['*每年', '*Each year'],
    ['从不', 'Never'],
  ],
  [
    ['进入总装车间前要做什么？', 'What comes before entering the assembly hall?'],
    ['*穿戴防护用品', '*Put on protective gear'],
    ['打卡拍照', 'Take a picture'],
    ['关闭照明', 'Switch off the lights'],
  ],
  [
    ['哪些属于消防器材？', 'Which of these fight a fire?'],
    ['*灭火器', '*Extinguisher'],
    ['*消防栓', '*Hydrant'],
    ['叉车', 'Forklift'],
  ],
  [['设备异常时应当先停机再报告。', 'A machine that fails is stopped first, then reported.']],
  [
    ['发现漏油应当怎么办？', 'What is done about an oil leak?'],
    ['绕开走', 'Walk around it'],
    ['*围挡并上报', '*Fence it off and report it'],
    ['用水冲洗', 'Wash it away'],
  ],
  [
    ['“5S”的第一步是什么？', 'What is the first of the five S?'],
    ['清扫', 'Shine'],
    ['*整理', '*Sort'],
    ['素养', 'Sustain'],
  ],
  [
    ['哪些情况要重新点检？', 'When is a check repeated?'],
    ['*换班之后', '*After a change of shift'],
    ['*维修之后', '*After a repair'],
    ['午餐之后', 'After lunch'],
  ],
  [['叉车可以搭载乘客。', '*A forklift may carry passengers.']],
  [
    ['千分尺的精度是多少？', 'How fine does a micrometer read?'],
    ['1 毫米', '1 mm'],
    ['0.1 毫米', '0.1 mm'],
    ['*0.01 毫米', '*0.01 mm'],
  ],
  [
    ['首件检验由谁确认？', 'Who confirms the first piece?'],
    ['*质检员', '*The inspector'],
    ['司机', 'The driver'],
    ['访客', 'A visitor'],
  ],
]
/** Of the sentences that are true or false, those that are false. */
const FALSE = [7]

export interface SiteQuestion {
  /**
   * The id of this paper's copy, under which answers are stored; `questionId` is the same in all
   * papers.
   */
  id: string
  questionId: string
  /** 1 one right answer, 2 several, 3 true or false. */
  type: number
  content: string
  parsing: string
  options: { id: string; name: string; value: string; isRight: number }[]
}

const bare = (text: string) => text.replace(/^\*/, '')

/** `of`: each paper has copies of its own. */
export const makeQuestions = (of: string, count = QUESTIONS.length): SiteQuestion[] =>
  QUESTIONS.slice(0, count).map(([asks, ...choices], n) => {
    // Built from the paper's name and the place alone, with nothing random, so a paper made again
    // under the same name matches stored answers.
    const id = makeId(`game question ${of}`, n)
    // Names count from 1. In a true or false question "1" therefore has the value "0" and "2" the
    // value "1".
    const option = (place: number, isRight: boolean) => ({
      id: `${id}-${place}`,
      name: String(place + 1),
      isRight: Number(isRight),
    })
    // No choices makes type 3, more than one star type 2, otherwise type 1. For true or false, the
    // option of value 1 is right unless the place is in `FALSE`: at place 3 the right name is "2",
    // at place 7 it is "1".
    return bilingual(
      {
        id,
        questionId: makeId('game question', n),
        type: !choices.length ? 3 : choices.filter(([zh]) => zh.startsWith('*')).length > 1 ? 2 : 1,
        options: choices.length
          ? choices.map(([zh, en], place) =>
              bilingual(option(place, zh.startsWith('*')), { value: [bare(zh), bare(en)] }),
            )
          : [0, 1].map((value) => ({
              ...option(value, (value === 1) !== FALSE.includes(n)),
              value: String(value),
            })),
      },
      {
        content: [`<p>${bare(asks[0])}</p>`, `<p>${bare(asks[1])}</p>`],
        parsing: ['见《总装车间作业手册》。', 'See the handbook of the assembly hall.'],
      },
    )
  })

/** Names of the right options, as answers give them. */
export const rightNames = ({ options }: SiteQuestion): string[] =>
  options.filter(({ isRight }) => isRight).map(({ name }) => name)
export function isRightAnswer(question: SiteQuestion, answer: string): boolean {
  // Both sides are sorted, so the order of choosing doesn't matter, and empty parts are dropped:
  // "2,1" and "1,2," both match "1,2".
  const given = answer.split(',').filter(Boolean).sort()
  // All or nothing: with "1,2" right, "1" alone is wrong, and so is "1,2,3". An empty answer is
  // wrong too, as each question has a right option.
  return given.join() === rightNames(question).sort().join()
}
