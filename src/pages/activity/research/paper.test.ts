/*
 * Follows a questionnaire from the server's shape to the records that are sent, without any view.
 * Papers are prepared, answered by writing into their questions, run through the skip rules and
 * checked for gaps. Most tests share a `paper` that is built anew before each, while the steps
 * inside a test build on one another.
 */
import { beforeEach, expect, test } from 'vitest'
import { buildRecords, countOpen, findGap, followRules, preparePaper, type ResearchQuestion } from './paper'
import type { ResearchQuestionary, ServerQuestion } from './research.api'

/**
 * Option n is named by its position as text and scores n * 10, so choosing "1" gives 10.
 */
const options = (rules: object[] = [{}, {}]) =>
  rules.map((rule, n) => ({ id: `o${n}`, name: String(n), value: '', score: n * 10, ...rule }))
const ask = (id: string, more: Partial<ServerQuestion> = {}): ServerQuestion => ({
  id,
  type: 1,
  content: id,
  required: 1,
  dimensionId: 'd',
  questionAttrs: options(),
  ...more,
})
const research = (questions: ServerQuestion[]): ResearchQuestionary => ({
  id: 'r',
  type: 1,
  dimensions: [{ id: 'd', questions }],
})

let paper: ResearchQuestion[]
const shown = () =>
  paper
    .filter(({ isShowQuestion }) => isShowQuestion)
    .map(({ id }) => id)
    .join('')
// The options of "a" in turn go on, jump to "d", end the paper and jump to an id that doesn't
// exist. The matrix "c" ends the paper by itself once a row is answered.
beforeEach(() => {
  paper = preparePaper(
    research([
      ask('a', {
        dimensionQuestion: { skipMode: 1 },
        questionAttrs: options([
          {},
          { skipRule: 2, nextQuestionId: 'd' },
          { skipRule: 1 },
          { skipRule: 2, nextQuestionId: 'none' },
        ]),
      }),
      ask('b', { type: 2, minChoice: 2, required: 0 }),
      ask('c', {
        type: 9,
        questionAttrs: [],
        subs: [
          { id: 'c1', content: '', questionAttrs: options() },
          { id: 'c2', content: '', questionAttrs: options() },
        ],
        dimensionQuestion: { skipMode: 2, skipRule: 1 },
      }),
      ask('d', { required: 0 }),
    ]),
    'detail',
  )
})
/**
 * The answer is written before the rules run, as they read it from the question. The result tells
 * whether the paper is over.
 */
const choose = (n: number) => {
  paper[0]!.answer = [String(n)]
  return followRules(paper, paper[0]!, paper[0]!.questionAttrs![n])
}

test('an answer jumps, ends the paper or goes on, and a new one starts from there again', () => {
  // The jump hides "b" and "c" and makes its target required, though "d" was loaded as optional.
  expect([choose(1), shown(), paper[3]!.isRequired]).toEqual([false, 'ad', true])
  paper[3]!.answer = ['1']
  // Going on brings "b" back, so what shows has changed: later answers are cleared and "d" is
  // optional again.
  expect([choose(0), shown(), paper[3]!.isRequired, paper[3]!.answer]).toEqual([false, 'abcd', false, []])
  // "c" is required and unanswered but hidden, so it is no gap.
  expect([choose(2), shown(), findGap(paper)]).toEqual([true, 'a', undefined])
  // A target that isn't found leaves nothing out; it only warns in the console.
  expect([choose(3), shown()]).toEqual([false, 'abcd'])
})

test('who may not be done yet has handed nothing in: the first row of a matrix, a word that is asked for', () => {
  paper[2]!.subs![0]!.choose = '1'
  // The rule of the matrix hides "d" at the first answered row, but the result is false because
  // other rows may still be open.
  expect([followRules(paper, paper[2]!), shown()]).toEqual([false, 'abc'])
  // With the remark showing, even an ending single choice gives false, as the member may still be
  // writing.
  paper[0]!.isShowAre = true
  expect([choose(2), shown()]).toEqual([false, 'a'])
})

test('an answer clears nothing that no rule hangs on, or that shows as before', () => {
  paper[3]!.answer = ['1']
  // "b" has no rule and nothing behind it was hidden, so the answer of "d" stays.
  expect([followRules(paper, paper[1]!), paper[3]!.answer]).toEqual([false, ['1']])
  choose(0)
  choose(3)
  expect(paper[3]!.answer).toEqual(['1'])
})

test('questions of other kinds keep nobody from handing in', () => {
  // Kind 3 is dropped when the paper is prepared; as a required question it could otherwise never
  // be answered.
  expect(preparePaper(research([ask('a'), ask('b', { type: 3 })]), 'detail').map(({ id }) => id)).toEqual(['a'])
})

test('gaps stop a paper; open questions are counted', () => {
  expect(findGap(paper)?.question.id).toBe('a')
  paper[0]!.answer = ['0']
  paper[2]!.subs![1]!.choose = '1'
  // One answered row is enough for "c", and "b" is optional and empty, so its minimum of 2 doesn't
  // count yet. Open are "b" and "d".
  expect([findGap(paper), countOpen(paper)]).toEqual([undefined, 2])
  paper[1]!.answer = ['1']
  // Once an optional question has an answer, its minimum applies: 1 is fewer than 2.
  expect(findGap(paper)).toMatchObject({ question: { id: 'b' }, message: 'mrl.1065780' })
})

test('records: rows of a matrix each have one, ratings and class papers carry scores', () => {
  paper[0]!.answer = ['1']
  paper[1]!.answer = ['0', '1']
  paper[2]!.subs![0]!.choose = '1'
  const records = buildRecords(paper, 1, 'detail')
  // Each row of the matrix has its own record, also the empty "c2", and an unanswered "d" is sent
  // with an empty answer.
  expect(records.map(({ questionId, answer }) => `${questionId}:${answer}`)).toEqual([
    'a:1',
    'b:0,1',
    'c1:1',
    'c2:',
    'd:',
  ])
  expect(records[2]).toMatchObject({ parentId: 'c', type: 9, score: 10 })
  expect(buildRecords(paper, 3, 'detail')[0]).toMatchObject({ score: 10 })
  // A class paper keeps its matrix as one record, hence four and not five. Missing scores become
  // 0, and the given record id takes the place of the dimension's.
  expect(
    buildRecords(paper, 1, 'tranDetail', 'record').map(({ score, researchRecordId }) => [score, researchRecordId]),
  ).toEqual([
    [10, 'record'],
    [0, 'record'],
    [0, 'record'],
    [0, 'record'],
  ])
})

test('an answer that is looked at shows what was answered', () => {
  const own = research([
    ask('a'),
    ask('b', { type: 2 }),
    ask('c', { type: 9, subs: [{ id: 'c1', content: '', questionAttrs: options() }] }),
  ])
  own.researchAnswerRecordMaps = [
    {
      researchAnswerRecords: [
        { questionId: 'a', answer: '1', remark: 'why' },
        { questionId: 'b', answer: '0,1' },
        { questionId: 'c1', answer: '1' },
      ],
    },
  ]
  const [a, b, c] = preparePaper(own, 'answer')
  // Several choices are split at the commas, a matrix row finds its record by its own id, and a
  // stored remark makes its field show.
  expect([a!.answer, a!.isShowAre, b!.answer, c!.subs![0]!.choose]).toEqual([['1'], true, ['0', '1'], '1'])
})
