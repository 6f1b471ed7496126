/*
 * Answers the practice calls of a simulated exam site out of state held in memory. The handlers
 * share one book, fetched by bookOf, with the question banks and what members have done so far;
 * the practices themselves are rebuilt on each call and lead to a bank by their depotId. Two
 * courses run through it: enter and save go question by question along a Way, while paper,
 * save-on-exit and submit deal with a whole paper. Both courses write into the same lists of wrong
 * answers, kept by member and bank.
 */
import { encipher } from '~/local/site/sessions'
import { storeOf } from '~/local/site/store'
import { periodOf } from '~/local/site/periods'
import { fromNow, type Company, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { type BankQuestion, makeBankQuestions } from './bankQuestions'

/** One member's way through a practice, or one directory of it. */
interface Way {
  id: string
  /**
   * By questionId, whether the latest answer was right. Answering again replaces the entry, so a
   * question counts once in tally.
   */
  answers: Map<string, boolean>
  /**
   * The questionCopyId saved last, which enter hands back as lastQuestionId. It is missing until
   * something is saved.
   */
  last?: string
  sent: Set<string>
  startTime: number
}
interface Saved {
  practiceId: string
  [field: string]: unknown
}

/**
 * The ranges go to slice, so "from" is included and "to" is not: the first directory takes places
 * 0 to 11, its children 0 to 4 and 5 to 11, the second directory 12 to 24.
 */
const dirs = (company: Company) => [
  {
    id: makeId('directory', 0),
    depot: company.exams.safety.id,
    name: ['量具点检', 'Checking gauges'],
    from: 0,
    to: 12,
    children: [
      { id: makeId('directory', 1), name: ['扭矩工具', 'Torque tools'], from: 0, to: 5 },
      { id: makeId('directory', 2), name: ['长度量具', 'Length gauges'], from: 5, to: 12 },
    ],
  },
  {
    id: makeId('directory', 3),
    depot: company.exams.safety.id,
    name: ['现场管理', 'On the shop floor'],
    from: 12,
    to: 25,
    children: [],
  },
]

function makeBook(company: Company) {
  const depots = [company.exams.safety.id, company.exams.quality.id]
  // The first bank is asked for 25 questions because the directory ranges end there; change both
  // together.
  const banks = Object.fromEntries(depots.map((id, n) => [id, makeBankQuestions(company, id, n ? 45 : 25)]))
  return {
    depots,
    banks,
    ways: new Map<string, Way>(),
    /** By member and bank: the questions answered wrong, with what was answered. */
    wrong: new Map<string, Map<string, string>>(),
    saved: new Map<string, Saved>(),
  }
}
const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('practices', makeBook)
const depotNames = () => [say('安全题库', 'Safety'), say('质量题库', 'Quality')]

/**
 * Position ties the parts together: the nth depot gets the nth name and the nth practice id. The
 * practice added at the end uses the first bank again, and so shares its wrong answers.
 */
const practices = (call: SiteCall) =>
  bookOf(call)
    .depots.map((depotId, n) => ({
      id: makeId('practice', n),
      depotId,
      name: `${depotNames()[n]}${say('每日一练', ' every day')}`,
      status: 3,
      joinNum: 24 + n,
      ableTime: fromNow(-5 * 86_400_000),
      disableTime: fromNow(60 * 86_400_000),
      practiceQuestionNum: bookOf(call).banks[depotId]!.length,
      questionNum: bookOf(call).banks[depotId]!.length,
    }))
    .concat([
      {
        id: makeId('practice', 9),
        depotId: bookOf(call).depots[0]!,
        name: say('年终题库', 'Questions of the year'),
        status: 5,
        joinNum: 88,
        ableTime: Date.UTC(2024, 0, 1),
        disableTime: Date.UTC(2024, 11, 31),
        practiceQuestionNum: 25,
        questionNum: 25,
      },
    ])
/**
 * An id that matches nothing ends in refuse, so callers read depotId or name from the result
 * without a check of their own.
 */
const practiceOf = (call: SiteCall, id: unknown) =>
  practices(call).find((practice) => practice.id === id) ??
  refuse(32227, say('练习不存在', 'There is no such practice'))

function questionsOf(call: SiteCall, practiceId: unknown, directory?: string): BankQuestion[] {
  const all = bookOf(call).banks[practiceOf(call, practiceId).depotId]!
  // Parents and children go into one flat list, since a child can be asked for by its own id. An
  // id found nowhere, or none at all, gives the whole bank.
  const places = dirs(call.company).flatMap((dir) => [dir, ...dir.children])
  const dir = places.find(({ id }) => id === directory)
  return dir ? all.slice(dir.from, dir.to) : all
}
/**
 * Without a directory the key ends in a space and stands for the way through the whole practice,
 * counted apart from those of its directories. The enter call builds the same key to delete a way.
 */
const wayKey = (call: SiteCall, practiceId: unknown, directory = '') => `${call.member.id} ${practiceId} ${directory}`
function wayOf(call: SiteCall, practiceId: unknown, directory = ''): Way {
  const { ways } = bookOf(call)
  const key = wayKey(call, practiceId, directory)
  // Made at first use, even when somebody merely looks. Readers tell an untouched way by its empty
  // answers.
  if (!ways.has(key))
    ways.set(key, {
      id: makeId('practiceRecord', ways.size),
      answers: new Map(),
      sent: new Set(),
      startTime: Date.now(),
    })
  return ways.get(key)!
}
/**
 * Kept by bank, not by practice: practices on the same bank see one list. The inner map goes by
 * the id of the bank's question.
 */
const wrongOf = (call: SiteCall, depotId: string) => {
  const { wrong } = bookOf(call)
  const key = `${call.member.id} ${depotId}`
  if (!wrong.has(key)) wrong.set(key, new Map())
  return wrong.get(key)!
}
const tally = ({ answers }: Way) => ({
  answerCount: answers.size,
  answerRightCount: [...answers.values()].filter(Boolean).length,
})

/** For exam practices: the options say by themselves what is right. */
const forPractice = (question: BankQuestion) => ({
  ...question,
  originalQuestionId: question.questionId,
  questionAttrCopies: undefined,
  questionAttrCopys:
    question.type === 3
      ? ['1', '0'].map((value, place) => ({
          id: `${question.id}-${place}`,
          name: place + 1,
          value,
          isRight: Number(value === question.questionAttrCopies[0]!.value),
        }))
      : question.questionAttrCopies.map((option) => ({ ...option, isRight: Number(option.type === '0') })),
  answerAnalysis: { answerTimes: 128, rightRate: 653_000, errorOptional: question.type === 3 ? '' : 2 },
})

/** Of all questions, or of those that the member answered wrong. */
function paperOf(call: SiteCall, practiceId: unknown, isOfWrong = false) {
  const { depotId } = practiceOf(call, practiceId)
  const wrong = wrongOf(call, depotId)
  const questions = bookOf(call)
    .banks[depotId]!.filter(({ id }) => !isOfWrong || wrong.has(id))
    .slice(0, 10)
    .map(forPractice)
  // Counts what is on the paper after the filter and the cut: three wrong answers make a paper of
  // 3, and forty questions one of 10.
  return { questions, questionNum: questions.length }
}

export const rules = { COMPANY_PRACTICE_SWITCH_CONFIG: '1' }

export default {
  'GET api/v1/exam/depot/front/mine': (call) => bookOf(call).depots.map((id, n) => ({ id, name: depotNames()[n] })),
  'GET api/v1/exam/practice/front/mine': (call) => {
    // Values in a query are text, hence Number for the status. A filter that is missing lets
    // everything through.
    const { status, depotId } = call.query
    return page(
      practices(call).filter(
        (practice) => (!status || practice.status === Number(status)) && (!depotId || practice.depotId === depotId),
      ),
      call.query,
    )
  },
  'GET api/v1/exam/practice/front/records': (call) => {
    // Here depotId holds the id of a directory, as it does in enter and save; in the list of
    // practices it is a bank.
    const way = wayOf(call, call.query.practiceId, call.query.depotId)
    // Listing the directories creates ways without answers. Those give an empty page and not a
    // record of zero.
    return page(
      way.answers.size
        ? [
            {
              id: way.id,
              submitTime: way.startTime,
              questionAllNum: questionsOf(call, call.query.practiceId, call.query.depotId).length,
              ...tally(way),
            },
          ]
        : [],
      call.query,
    )
  },
  'GET api/v1/exam/practice/:id/directories': (call) => {
    const { depotId } = practiceOf(call, call.params.id)
    // Calls itself for the children. The counts are looked up for each directory and not summed,
    // so an answer saved in a child does not show in its parent.
    const node = (dir: { id: string; name: string[]; children?: (typeof dir)[] }): object => {
      const { answerCount, answerRightCount } = tally(wayOf(call, call.params.id, dir.id))
      return {
        id: dir.id,
        name: say(dir.name[0]!, dir.name[1]!),
        questionAllNum: questionsOf(call, call.params.id, dir.id).length,
        answerNum: answerCount,
        answerRightNum: answerRightCount,
        children: (dir.children ?? []).map(node),
      }
    }
    return dirs(call.company)
      .filter(({ depot }) => depot === depotId)
      .map(node)
  },
  'POST api/v1/exam/practice/enter': (call) => {
    const { practiceId, depotId = '', actionType } = call.body
    // Action 3 starts over. The old way has to go before wayOf looks for it, which then makes one
    // with no answers and a new start time. The list of wrong answers stays.
    if (Number(actionType) === 3) bookOf(call).ways.delete(wayKey(call, practiceId, depotId))
    const way = wayOf(call, practiceId, depotId)
    const questionCopys = questionsOf(call, practiceId, depotId)
    // The questions go into an enciphered file of the store, and the reply carries its path
    // instead of the questions.
    const file = storeOf(call).add('paper.json', Buffer.from(encipher(JSON.stringify({ questionCopys }))))
    return {
      id: way.id,
      questionAllNum: questionCopys.length,
      lastQuestionId: way.last,
      isUpdatedQuestionBank: 0,
      gamePaperInstanceId: way.id,
      paper: { filePath: file.path, restInstanceNum: 0 },
      ...tally(way),
    }
  },
  'POST api/v1/exam/practice/save': (call) => {
    const { practiceId, questionId, questionCopyId, isRight, answer } = call.body
    const depotId = call.query.depotId ?? ''
    const way = wayOf(call, practiceId, depotId)
    way.answers.set(questionId, Number(isRight) === 1)
    way.last = questionCopyId
    // Stored by the copy's id, which has to equal the id of the bank's question for the
    // wrong-question lists to find it. A right answer here leaves an earlier wrong one standing;
    // submit is what takes it off.
    if (Number(isRight) !== 1) wrongOf(call, practiceOf(call, practiceId).depotId).set(questionCopyId, answer)
    return {
      ...tally(way),
      questionAllNum: questionsOf(call, practiceId, depotId).length,
      isUpdatedQuestionBank: 0,
      paper: { restInstanceNum: 0 },
    }
  },
  'GET api/v1/exam/practice/front/wrong-questions': (call) => {
    const { depotId = '' } = call.query
    const wrong = wrongOf(call, depotId)
    // A bank that is unknown or not given yields an empty page.
    return page(
      (bookOf(call).banks[depotId] ?? [])
        .filter(({ id }) => wrong.has(id))
        .map((question) => ({ ...question, errorAnswer: wrong.get(question.id) })),
      call.query,
    )
  },
  'DELETE api/v1/exam/practice/front/wrong-questions/:id': (call) => {
    wrongOf(call, call.query.depotId ?? '').delete(call.params.id!)
  },

  // Practices on a paper of their own, with a result at the end.
  'GET api/v1/exam/practice/front/wrong': (call) =>
    page(
      practices(call)
        .map(({ id, name, depotId }) => ({ id, name, errorCount: wrongOf(call, depotId).size }))
        .filter(({ errorCount }) => errorCount),
      call.query,
    ),
  'GET api/v1/exam/practice/:id/saved': (call) => bookOf(call).saved.get(`${call.member.id} ${call.params.id}`) ?? {},
  'GET api/v1/exam/practice/:id/paper': (call) => {
    const { id, name } = practiceOf(call, call.params.id)
    return {
      id: makeId('practicePaper', bookOf(call).saved.size),
      practiceId: id,
      practiceName: name,
      memberId: call.member.id,
      paper: paperOf(call, id, call.query.from === 'wrong'),
    }
  },
  'POST api/v1/exam/practice/submit': (call) => {
    const { practiceId, answerRecords } = call.body
    const { depotId } = practiceOf(call, practiceId)
    const wrong = wrongOf(call, depotId)
    for (const { questionCopyId, errorRule, isRight, answer } of JSON.parse(answerRecords)) {
      // The type decides whether the answer is converted: for type 3, choice 1 becomes 2 - 1 = "1"
      // and choice 2 becomes "0". If the bank lacks the question, the answer stays as it came.
      const question = bookOf(call).banks[depotId]!.find(({ id }) => id === questionCopyId)
      // These papers number the two choices of "true or false"; the bank knows them as 1 and 0.
      const own = question?.type === 3 && answer ? String(2 - Number(answer)) : answer
      // The errorRule decides whether the question stays on the list, not isRight. One that was
      // answered right but stays is kept with an empty answer.
      if (errorRule) wrong.set(questionCopyId, isRight ? '' : own)
      else wrong.delete(questionCopyId)
    }
    // A paper handed in leaves nothing to go on with, so the state saved on exit goes too.
    bookOf(call).saved.delete(`${call.member.id} ${practiceId}`)
    return { success: true }
  },
  'POST api/v1/exam/practice/save-on-exit': (call) => {
    const { answerRecords, practiceId, ...rest } = call.body
    // The request's own fields are spread first so that the ones below win over any of the same
    // name. A later exit replaces the earlier one.
    bookOf(call).saved.set(`${call.member.id} ${practiceId}`, {
      ...rest,
      practiceId,
      practiceName: practiceOf(call, practiceId).name,
      memberId: call.member.id,
      practiceRecord: { paper: paperOf(call, practiceId) },
      practiceAnswerRecordList: JSON.parse(answerRecords),
    })
    return { success: true }
  },

  // Exams for training: those of the company, without a mark that counts.
  'GET api/v1/exam/exam/front/simulated': (call) => {
    const { status, subjectId } = call.query
    const { safety, quality, yearly } = call.company.exams
    const rows = [safety, quality, yearly].map(({ id, name }, n) => ({
      id,
      name,
      status: n === 2 ? 3 : 5,
      allowExamTimes: 3,
      joinNumber: 40 - n,
      ...periodOf(call.company, id),
    }))
    return page(
      rows.filter((row) => (!status || row.status === Number(status)) && (!subjectId || row.id === subjectId)),
      call.query,
    )
  },
} satisfies SiteAnswers
