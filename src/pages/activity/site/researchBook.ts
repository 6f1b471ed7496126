/*
 * Holds the questionnaires of the local site and the answers given to them. `option`, `ask` and
 * `options` build bilingual questions, from which `makeNeeds` and `makeRating` put together whole
 * papers. `makeResearchBook` makes these once for a company and keeps them next to a list of
 * answers, which starts empty. `paperOf` hands out copies of the papers, and `add` looks through
 * the list with `find` before it takes an answer in.
 */
import type { AnswerRecord, ResearchOption, ResearchQuestionary, ServerQuestion } from '../research/research.api'
import { bilingual, type Company, makeId, type Member, refuse, say } from '~/local/site/types'

/** The paper about the lecturers of a class. */
export const ABOUT_LECTURERS = 'lecturers'

/**
 * The order matters: Chinese first, then English, as `bilingual` is given its texts throughout.
 */
type Words = readonly [zh: string, en: string]
/**
 * One member's answer to one questionnaire for one business id. About several lecturers it's still
 * a single entry, with all their records in it.
 */
export interface Answered {
  id: string
  researchId: string
  businessId?: string
  member: Member
  records: AnswerRecord[]
  createTime: number
  requestId?: string
}

/**
 * The position decides everything: n = 2 gives `option2`, name '2', score 20 and 14 percent, and
 * from the fifth option on the share is 5. Ids repeat from question to question, so they tell
 * options apart only within one. `more` comes last and can override any of these.
 */
const option = (words: Words, n: number, more: Partial<ResearchOption> = {}) =>
  bilingual(
    { id: `option${n}`, name: String(n), score: n * 10, selectPercent: [48, 31, 14, 7][n] ?? 5, ...more },
    { value: words },
  )
const options = (...all: Words[]) => all.map((words, n) => option(words, n))
/**
 * Questions are required unless `more` says otherwise, as for `n4`.
 */
const ask = (id: string, type: number, words: Words, more: Partial<ServerQuestion> = {}) =>
  bilingual({ id, type, required: 1, dimensionId: 'dimension0', ...more }, { content: words })
const LEVELS: Words[] = [
  ['非常满意', 'Very good'],
  ['满意', 'Good'],
  ['一般', 'Fair'],
  ['不满意', 'Poor'],
]

/**
 * The name is left out because `paperOf` adds it. Answering No to `n1` jumps to `n3` in the next
 * dimension, past `n2`, which asks about a training the member didn't attend. `nextQuestionId` has
 * to match the id of that question if either is changed.
 */
function makeNeeds(id: string): Omit<ResearchQuestionary, 'name'> {
  return {
    id,
    type: 1,
    answerPaperRule: 1,
    permitViewCount: 1,
    dimensions: [
      bilingual(
        {
          id: 'd0',
          questions: [
            ask('n1', 1, ['<p>您今年参加过内部培训吗？</p>', '<p>Did you take part in a training this year?</p>'], {
              dimensionQuestion: { skipMode: 1 },
              questionAttrs: [
                option(['参加过', 'Yes'], 0),
                option(['没有', 'No'], 1, { skipRule: 2, nextQuestionId: 'n3' }),
              ],
            }),
            ask('n2', 9, ['<p>您对参加过的培训怎么看？</p>', '<p>How was it?</p>'], {
              subs: (['内容', '讲师', '时间安排'] as const).map((zh, n) =>
                bilingual(
                  { id: `n2-${n}`, questionAttrs: options(...LEVELS) },
                  { content: [zh, ['Content', 'Lecturer', 'Time'][n]!] },
                ),
              ),
            }),
          ],
        },
        {
          name: ['您的岗位', 'Your Work'],
          description: [
            '<p>大约三分钟，答案仅用于安排课程。</p>',
            '<p>About three minutes. Used only to plan courses.</p>',
          ],
        },
      ),
      bilingual(
        {
          id: 'd1',
          questions: [
            ask('n3', 2, ['<p>下半年想学什么？</p>', '<p>What would you like to learn next?</p>'], {
              minChoice: 1,
              maxChoice: 3,
              questionAttrs: [
                ...options(
                  ['机器人', 'Robots'],
                  ['质量工具', 'Quality tools'],
                  ['办公软件', 'Office software'],
                  ['英语', 'English'],
                ),
                option(['其他', 'Something else'], 4, { type: 11 }),
              ],
            }),
            ask('n4', 5, ['<p>还有什么想对我们说？</p>', '<p>Anything else?</p>'], { required: 0 }),
          ],
        },
        { name: ['您的需要', 'Your Wishes'] },
      ),
    ],
  }
}
type Part = readonly [name: Words, questions: readonly Words[]]
const CANTEEN: Part[] = [
  [
    ['菜品', 'Food'],
    [
      ['口味', 'Taste'],
      ['价格', 'Price'],
    ],
  ],
  [
    ['环境', 'Room'],
    [
      ['座位', 'Seats'],
      ['卫生', 'Cleanliness'],
    ],
  ],
]
/**
 * Used for each id that has no paper of its own, the one about lecturers among them.
 */
const LESSON: Part[] = [
  [
    ['讲授', 'Teaching'],
    [
      ['讲解清楚', 'Clear'],
      ['节奏合适', 'At the right pace'],
    ],
  ],
  [
    ['内容', 'Content'],
    [
      ['贴近现场', 'Close to our work'],
      ['学了能用', 'Of use'],
    ],
  ],
]
/**
 * Ids are built from both positions: the second question of the first part is `c01`. The average
 * rises by 15 with each part, so two parts have 420 and 435.
 */
const makeRating = (id: string, parts: Part[]): Omit<ResearchQuestionary, 'name'> => ({
  id,
  type: 3,
  answerPaperRule: 2,
  dimensions: parts.map(([name, questions], k) =>
    bilingual(
      {
        id: `c${k}`,
        avgScorePercent: 420 + k * 15,
        questions: questions.map(([zh, en], n) =>
          ask(`c${k}${n}`, 1, [`<p>${zh}</p>`, `<p>${en}</p>`], { questionAttrs: options(...LEVELS) }),
        ),
      },
      { name },
    ),
  ),
})

/** What the questionnaire service knows of everybody. Tests read it with `site.state('research', makeResearchBook)`. */
export function makeResearchBook(company: Company) {
  const papers = [makeNeeds(company.surveys.needs.id), makeRating(company.surveys.canteen.id, CANTEEN)]
  const lesson = makeRating('', LESSON)
  const answered: Answered[] = []
  // All three must be equal, so an answer given without a business id is found only by a search
  // without one.
  const find = (researchId: string, memberId: string, businessId?: string) =>
    answered.find(
      (answer) => answer.researchId === researchId && answer.member.id === memberId && answer.businessId === businessId,
    )
  return {
    answered,
    find,
    /** Questionnaires that belong to courses and classes ask about the lessons. */
    paperOf: (id: string) => {
      // A survey of the company goes by its own name; only an id that isn't among the surveys gets
      // one of these two.
      const other = id === ABOUT_LECTURERS ? say('讲师评估', 'Rating the Lecturers') : say('课后评估', 'How Was It?')
      const { name = other } = Object.values(company.surveys).find((survey) => survey.id === id) ?? {}
      // A copy, so that whoever changes the result leaves the book's papers as they are. The
      // lesson paper takes on the id asked for, and rule 1 in place of the 2 from `makeRating`.
      return {
        ...structuredClone(papers.find((paper) => paper.id === id) ?? { ...lesson, id, answerPaperRule: 1 }),
        name,
      }
    },
    // Takes one answer for each questionnaire, member and business id. The same `requestId` again
    // replaces the records but keeps the id and time of the first; another `requestId`, or none,
    // is refused.
    add(
      researchId: string,
      member: Member,
      records: AnswerRecord[],
      businessId?: string,
      requestId?: string,
    ): Answered {
      const before = find(researchId, member.id, businessId)
      // Sent again after a lost answer.
      if (before && requestId && before.requestId === requestId) return Object.assign(before, { records })
      if (before) refuse(30513, say('您已经提交过该问卷', 'You have answered this already'))
      // Numbered by the answers already there, so this has to happen before the push.
      const answer = {
        id: makeId('researchRecord', answered.length),
        researchId,
        businessId,
        member,
        records,
        createTime: Date.now(),
        requestId,
      }
      answered.push(answer)
      return answer
    },
  }
}
