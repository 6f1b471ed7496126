/*
 * Runs small hand-made papers through reading, sorting, counting, marking and the phone's answer
 * notes, with the real modules and nothing mocked. The answer tests play one phone over time: a
 * book is opened on fresh questions, answers are set on the question objects themselves, and a
 * later opening shows what survived. Between those openings the state lives in localStorage, so
 * the order of calls inside a test matters, and opening a book already writes.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ServerAnswer, ServerQuestion } from '../exam.types'
import { clearAnswers, findNotes, openAnswerBook, toSend } from './answerCache'
import { countAnswers, countResults, countTotal } from './counts'
import { countMarks, toMark } from './marks'
import { answerable, readQuestions, sortQuestion } from './readPaper'
import { rightOrder } from './rightOrder'

/**
 * Worth 200 hundredths, so 2 points, unless `more` says otherwise: it is spread last and wins over
 * every default.
 */
const question = (id: string, type: ServerQuestion['type'], more: Partial<ServerQuestion> = {}): ServerQuestion => ({
  id,
  type,
  score: 200,
  content: id,
  ...more,
})
/**
 * Carries no order of its own, so such options all get the same last rank when read, and the
 * stable sort leaves them as listed.
 */
const option = (name: number) => ({ id: `o${name}`, name, value: String(name), type: name === 1 ? '0' : '1' })
/**
 * Stands in reverse of the order in which types are shown, inside the composite too, so a reader
 * that kept the given order would fail.
 */
const paper = [
  question('read', 6, { subs: [question('short', 5), question('pick', 1)] }),
  question('many', 2, { questionAttrCopys: [1, 2, 3].map(option) }),
  question('one', 1),
]

// Tests use the same attempt ids again, such as "r" and "a"; notes left behind would be laid on
// the next test's questions.
beforeEach(() => localStorage.clear())

test('questions are numbered by type, whatever their place on the paper', () => {
  const read = readQuestions(paper)
  expect(read.map(({ id, keyIndex }) => [id, keyIndex])).toEqual([
    ['one', 1],
    ['many', 2],
    ['read', 3],
  ])
  expect(read[2]!.subs.map(({ id }) => id)).toEqual(['pick', 'short'])
  expect(read[1]!.answerRecord.answer).toEqual([])
})

test('each attempt sees its own order; what its list leaves out stays behind', () => {
  const sorted = sortQuestion(
    [
      question('a', 1, { questionAttrCopys: [1, 2].map((name) => ({ ...option(name), order: 2 - name })) }),
      question('b', 1, { questionAttrCopys: [1, 2].map(option) }),
      question('c', 1),
    ],
    [
      {
        questionId: 'b',
        order: 1,
        attrOrder: [
          { attrId: 'o2', order: 0 },
          { attrId: 'o1', order: 1 },
        ],
      },
      { questionId: 'a', order: 2 },
    ],
  )
  // "c" is in no list entry and gets a rank just below the largest safe integer, far behind 1 and
  // 2.
  expect(sorted.map(({ id }) => id)).toEqual(['b', 'a', 'c'])
  // Only the questions are shuffled there: the options stand as on everybody's paper.
  expect(sorted[1]!.questionAttrCopys!.map(({ order }) => order)).toEqual([1, 0])
  expect(readQuestions(sorted)[0]!.questionAttrCopys.map(({ name }) => name)).toEqual([2, 1])
})

// Six count: the two inside "read" and the four beside it. "blank" holds only the separator and so
// is unanswered like "none". "marked" has no verdict, but 50 is above 0 and makes it right;
// "short" waits, as its score is null. The total is 150 + 0 + 50.
test('counts take the questions inside a composite, results wait for the marker', () => {
  const marked = readQuestions([
    question('read', 6, {
      subs: [
        question('short', 5, { answerRecord: { answer: 'x', score: null } }),
        question('pick', 1, { answerRecord: { answer: '1', isRight: 1, score: 150 } }),
      ],
    }),
    question('none', 4),
    question('blank', 4, { answerRecord: { answer: '@answer@' } }),
    question('wrong', 1, { answerRecord: { answer: '2', isRight: 0, score: 0 } }),
    question('marked', 5, { answerRecord: { answer: 'x', isRight: null, score: 50 } }),
  ])
  expect(countAnswers(marked)).toEqual({ questionNum: 6, answerNum: 4, unAnswerNum: 2, checkNum: 0 })
  expect(countResults(marked)).toEqual({ correctNum: 2, errorNum: 1, noEvaluatesNum: 1, unAnswerNum: 2 })
  expect(countTotal(marked)).toBe(200)
})

// "left" was never answered and gets "0" by itself, but "b" has no points yet, so "read" isn't
// done. "d" fails, as 201 is more than 200. Only "c" is complete, while the 1.5 of "a" already
// counts in the sum.
test('a marker is done with a composite when all inside it has its points; a faulty entry is none', () => {
  const questions = readQuestions([
    question('read', 6, {
      subs: [
        ...['a', 'b'].map((id) => question(id, 5, { answerRecord: { answer: 'x', score: null } })),
        question('left', 5),
      ],
    }),
    question('c', 5),
    question('d', 4),
  ])
  for (const [id, markpaper] of [
    ['a', '1.5'],
    ['c', '0'],
    ['d', '2.01'],
  ])
    toMark(questions).find((one) => one.id === id)!.answerRecord.markpaper = markpaper!
  expect(countMarks(questions)).toEqual({ markedNum: 1, unMarkNum: 2, markedScore: 1.5 })
})

/**
 * Attempts share exam "e1" unless told otherwise, and saving one drops this member's other
 * attempts at the same exam.
 */
const attempt = (examRecordId: string, examId = 'e1') => ({ examRecordId, examId })

/**
 * One visit: open, type, save. Leaving out `server` means that it has no record of the question;
 * an empty text means a record with nothing in it.
 */
const answer = (record: string, text: string, server?: string, examId?: string) => {
  const questions = readQuestions([question('q', 5)])
  const book = openAnswerBook(
    attempt(record, examId),
    questions,
    server === undefined ? [] : [{ questionId: 'q', answer: server }],
  )
  if (text) questions[0]!.answerRecord.answer = text
  book.save()
}
/**
 * Belongs to the latest `read` only, so it has to be checked before the next one.
 */
let hasNews = false
/**
 * Starts from new questions, so the answer can only come from the notes or the server. It is no
 * mere look: opening saves, which updates what is known and drops other attempts at that exam.
 */
const read = (record: string, server?: string, examId?: string) => {
  const questions = readQuestions([question('q', 5)])
  ;({ hasNews } = openAnswerBook(
    attempt(record, examId),
    questions,
    server === undefined ? [] : [{ questionId: 'q', answer: server }],
  ))
  return questions[0]!.answerRecord.answer
}

test('answers outlive a second exam opened in between', () => {
  answer('first', 'mine')
  answer('second', 'other', undefined, 'e2')
  expect([read('first'), read('second', undefined, 'e2'), read('first')]).toEqual(['mine', 'other', 'mine'])
  clearAnswers('second')
  expect([read('second', undefined, 'e2'), read('first')]).toEqual(['', 'mine'])
})

// The older book still holds its own attempt and questions. Its late save goes under "left" and
// keeps the notes of "now", which belong to another exam.
test('what still arrives for an exam that was left goes to its own notes', () => {
  const questions = readQuestions([question('q', 5)])
  const left = openAnswerBook(attempt('left', 'e2'), questions)
  answer('now', 'here')
  questions[0]!.answerRecord.answer = 'late'
  left.save()
  expect([read('now'), read('left', undefined, 'e2')]).toEqual(['here', 'late'])
})

test('of phone and server the newer answer counts, question by question', () => {
  answer('a', 'typed here', 'old on server')
  // The server's text equals what was known when "typed here" was saved, so nothing happened there
  // since and the phone's answer stands.
  expect(read('a', 'old on server')).toBe('typed here')
  expect(hasNews).toBe(false)
  expect(read('a', 'typed on the desktop since')).toBe('typed on the desktop since')
  expect(hasNews).toBe(true)
  // Opened there and not answered is nothing new.
  answer('b', 'typed here')
  expect([read('b', ''), hasNews]).toEqual(['typed here', false])
})

// "a" is sent empty because the server is known to have something there; left out, the old answer
// would stay. "c" was neither answered nor known and isn't sent at all.
test('what the server has, and the member has taken out again, is handed in empty', () => {
  const questions = readQuestions(['a', 'b', 'c'].map((id) => question(id, 4)))
  const given = ['a', 'b'].map((questionId) => ({ questionId, answer: 'of the computer' }))
  const book = openAnswerBook(attempt('r'), questions, given)
  questions[0]!.answerRecord.answer = '@answer@'
  book.save()
  expect(toSend(findNotes('r')!.records).map(({ questionId, answer: text }) => [questionId, text])).toEqual([
    ['a', ''],
    ['b', 'of the computer'],
  ])
})

test('changed questions are answered anew, also when the server has kept their answers', () => {
  const make = (answerRecord?: ServerAnswer) =>
    readQuestions([
      question('read', 6, { subs: [question('in', 5, { answerRecord })] }),
      question('q', 5, { answerRecord }),
    ])
  const questions = make()
  const book = openAnswerBook(attempt('r'), questions, [])
  for (const { answerRecord } of answerable(questions)) answerRecord.answer = 'old'
  book.save()
  const kept = toSend(findNotes('r')!.records)
  // Names the composite, which empties "in". The book also notes "old" as known for it, so when
  // the server returns "old" that is no news and the empty answer wins.
  book.empty(['read'])
  // It may have judged them, too.
  const again = make({ answer: 'old', score: 0 })
  expect(openAnswerBook(attempt('r'), again, kept).hasNews).toBe(false)
  expect(answerable(again).map(({ id, answerRecord }) => [id, answerRecord.answer])).toEqual([
    ['q', 'old'],
    ['in', ''],
  ])
})

test.each([true, false])(
  'a changed question answered again stands, the others too; the server kept them: %s',
  (isKept) => {
    const make = () => readQuestions(['changed', 'other'].map((id) => question(id, 5)))
    const questions = make()
    const book = openAnswerBook(attempt('r'), questions)
    for (const { answerRecord } of questions) answerRecord.answer = 'old'
    book.save()
    // Has to be taken before `empty`, while "changed" still has its old answer; that is what a
    // server that kept it would return.
    const given = isKept ? toSend(findNotes('r')!.records) : questions.map(({ id }) => ({ questionId: id, answer: '' }))
    book.empty(['changed'])
    questions[0]!.answerRecord.answer = 'new'
    book.save()
    const again = make()
    openAnswerBook(attempt('r'), again, given)
    expect(again.map(({ answerRecord }) => answerRecord.answer)).toEqual(['new', 'old'])
  },
)

test('a retake begins empty, other exams keep their answers', () => {
  answer('a', 'mine')
  read('b', undefined, 'e2')
  expect(read('a')).toBe('mine')
  // Opening "c" at the same exam drops the notes of "a", and reading "a" again then finds nothing.
  expect([read('c'), read('a')]).toEqual(['', ''])
})

// The screen shows o4, o3, o2, o1 as A to D. The reference 3, 0, 1, 2 counts from zero in the
// author's order: o4, o1, o2, o3, hence A, D, C, B.
test('the right order of shuffled options is told in the letters on the screen', () => {
  const options = [1, 2, 3, 4].map((name) => ({ id: `o${name}`, name, value: `step ${name}` }))
  const [sorting] = readQuestions(
    sortQuestion(
      [question('q', 8, { questionAttrCopys: [...options, { id: 'o5', name: 5, value: '3|0|1|2|' }] })],
      [{ questionId: 'q', order: 1, attrOrder: options.map(({ id, name }) => ({ attrId: id, order: 4 - name })) }],
    ),
  )
  expect(rightOrder(sorting!.questionAttrCopys)).toBe('ADCB')
})
