/*
 * Answers the requests for spoken practice on the local site from one practice book, which the
 * handlers share through the site's state. The exported table maps a method and path to a handler,
 * which looks up its task, attempt or answer and refuses when there is none. An attempt is opened
 * by a POST, filled by posted answers and closed by a PUT. From then on its result follows from
 * the closing time and the book's set of failures, so nothing has to run in the background.
 */
import { storeOf } from '~/local/site/store'
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { SentFile } from '~/local/site/body'
import { GENERATION_STATUS, type SparringTaskInfo } from '../sparring.types'
import {
  type Attempt,
  CLIP_LENGTH,
  clipIn,
  codeOf,
  type GivenAnswer,
  isPassed,
  makePracticeBook,
  type SampleTask,
  scoreOf,
  totalOf,
} from './practiceBook'

const bookOf = ({ state }: SiteCall) => state('practice', makePracticeBook)
const PUSHED_OUT = 861011
/**
 * Stands behind `??` where a lookup finds nothing, so the code after it can count on a value.
 */
const gone = () => refuse(404, say('任务不存在', 'This task is gone'), 422)

const taskOf = (call: SiteCall, id: string | undefined): SampleTask =>
  bookOf(call).tasks.find((task) => task.id === id) ?? gone()
/** Only the member's own. */
const attemptOf = (call: SiteCall, id: string | undefined): Attempt =>
  bookOf(call).attempts.find((attempt) => attempt.id === id && attempt.memberId === call.member.id) ?? gone()
/**
 * Searches the caller's own attempts only, so a colleague's answer id is refused like an unknown
 * one.
 */
function answerOf(call: SiteCall, id: string | undefined): GivenAnswer {
  const own = bookOf(call).attempts.filter(({ memberId }) => memberId === call.member.id)
  return own.flatMap(({ answers }) => answers).find((answer) => answer.id === id) ?? gone()
}

/**
 * An unknown file id refuses the request instead of putting "undefined" into the address.
 */
const addressOf = (call: SiteCall, fileId: string) =>
  `${call.root}/files/${storeOf(call).records.get(fileId)?.path ?? gone()}`

/**
 * Takes the questions with their model answers out before the task is sent. Attempts count from
 * their start, handed in or not: with 3 allowed and 2 begun, 1 remains. Without an allowance
 * `remainCount` stays undefined, which means no limit. The clip name in `digitalWaitUrl` gives way
 * to an address.
 */
function infoOf(call: SiteCall, { questions: _, further: __, attempts, ...task }: SampleTask): SparringTaskInfo {
  const used = bookOf(call).attempts.filter((one) => one.task.id === task.id && one.memberId === call.member.id).length
  return {
    ...task,
    remainCount: attempts && Math.max(0, attempts - used),
    digitalWaitUrl: task.digitalWaitUrl && addressOf(call, clipIn(storeOf(call), 'idle')),
  }
}
/** What was stored for a request that came before, or what the work stores now. */
function once<T>(call: SiteCall, work: () => T): T {
  // The mark joins member and request id, so equal ids of two members stay apart; the route is not
  // part of it, so each new request needs a fresh id. Work that throws leaves no mark, and the
  // same id may try again. Without a request id the work runs each time.
  const { marks } = bookOf(call)
  const mark = `${call.member.id} ${call.body.requestId}`
  if (!call.body.requestId || !marks.has(mark)) marks.set(mark, work())
  return marks.get(mark) as T
}

/**
 * The further question stands last: with one planned question it has index 1.
 */
const questionsOf = ({ questions, further }: SampleTask) => [...questions, ...(further ? [further] : [])]
const clipOf = (call: SiteCall, task: SampleTask) => clipIn(storeOf(call), task.digitalWaitUrl ? 'person' : 'sound')

const comment = ({ answer, question }: GivenAnswer) => ({
  analysis: say(
    `您说了“${answer.slice(0, 20)}”，意思清楚。`,
    `You said “${answer.slice(0, 40)}”: that is easy to follow.`,
  ),
  suggestion: question.answer
    ? say(`可以再提到：${question.answer}`, `You might add: ${question.answer}`)
    : say('先回应对方的感受，再说规则。', 'Answer the feeling first, then name the rule.'),
})

/**
 * Until the judgement succeeds only the code and the task go out, so a caller must look at `code`
 * before it reads a score.
 */
function analysisOf(call: SiteCall) {
  const attempt = attemptOf(call, call.params.id)
  const { taskType, status } = attempt.task
  const code = codeOf(bookOf(call), attempt)
  const task = { taskType, status }
  if (code !== GENERATION_STATUS.SUCCESS) return { code, task }
  const score = totalOf(attempt)
  // Keeps each dimension within 0 and 100: a score of 95 gives 100 for +10 and 87 for -8.
  const near = (by: number) => Math.max(0, Math.min(100, score + by))
  return {
    code,
    task,
    score,
    useTime: attempt.useTime,
    ruleScore: JSON.stringify({
      [say('表达清晰', 'Clear words')]: near(6),
      [say('内容完整', 'Completeness')]: near(-8),
      [say('安全规范意识', 'Knows the safety rules')]: near(2),
      [say('倾听与回应', 'Listens and answers')]: near(-3),
      [say('语速', 'Pace')]: near(10),
    }),
    analysis: say('整体表达清楚，重点突出。', 'Clear on the whole, with the main point first.'),
    suggestion: say('回答时可以加一个车间里的例子。', 'Add an example from the hall.'),
    answers: attempt.answers.map((answer) => ({ id: answer.id, answer: answer.answer, score: scoreOf(answer) })),
  }
}

const TOP = 20
/**
 * Keeps the best closed attempt of each member. Tasks are compared as objects, so attempts must
 * hold the book's own task. New attempts stand first in the book, so of two equal totals the newer
 * one stays. A total of 0 never enters the ranking.
 */
function rank(call: SiteCall) {
  const task = taskOf(call, call.params.id)
  const best = new Map<string, Attempt>()
  for (const attempt of bookOf(call).attempts)
    if (
      attempt.task === task &&
      attempt.closed &&
      totalOf(attempt) > totalOf(best.get(attempt.memberId) ?? ({ answers: [] } as never))
    )
      best.set(attempt.memberId, attempt)
  // Equal totals are ordered by time, the shorter first: 88 points in 70 seconds stand before 88
  // in 77. The caller's rank is taken from the whole order, so it can lie beyond the rows that are
  // shown.
  const order = [...best.values()].sort((a, b) => totalOf(b) - totalOf(a) || a.useTime - b.useTime)
  const own = order.find(({ memberId }) => memberId === call.member.id)
  return {
    head: call.member.headPortraitPath,
    rank: own ? order.indexOf(own) + 1 : -1,
    score: own ? totalOf(own) : -1,
    time: own?.useTime ?? 0,
    tops: order.slice(0, TOP).map((attempt) => {
      const member = call.company.members.find(({ id }) => id === attempt.memberId)!
      return {
        head: member.headPortraitPath,
        name: member.fullName,
        organization: member.organization.name,
        time: attempt.useTime,
        score: totalOf(attempt),
      }
    }),
  }
}

const rowOf = ({ id, name, taskType, scenes, status }: SampleTask) => ({ id, name, taskType, scenes, status })

export default {
  'GET api/v1/ai/sparring/task/recommend': (call) => bookOf(call).tasks.map(rowOf),
  'GET api/v1/ai/sparring/task/hot': (call) => bookOf(call).tasks.map(rowOf),
  'GET api/v1/ai/sparring/task/list': (call) => {
    // Query values are text, so the type becomes a number before the strict comparison; a missing
    // one turns into NaN and finds nothing.
    const { taskType, name = '' } = call.query
    const found = bookOf(call).tasks.filter((task) => task.taskType === Number(taskType) && task.name.includes(name))
    return page(found, call.query).items.map(({ id, name, scenes, status }) => ({ id, name, scenes, status }))
  },
  'GET api/v1/ai/sparring/task/info/:id': (call) => infoOf(call, taskOf(call, call.params.id)),
  'GET api/v1/ai/sparring/task/question/index/:id/:index': (call) => {
    const task = taskOf(call, call.params.id)
    const question = questionsOf(task)[Number(call.params.index)] ?? gone()
    return { ...question, fileId: clipOf(call, task) }
  },
  'GET api/v1/ai/sparring/task/register/rank/:id': rank,

  'POST api/v1/ai/sparring/task/record': (call) =>
    once(call, () => {
      const task = taskOf(call, call.body.taskId)
      // Checked before anything is stored. Only an exact 0 refuses; undefined lets the member go
      // on without limit.
      if (infoOf(call, task).remainCount === 0) refuse(861010, say('次数已用完', 'No attempts left'))
      const seq = task.questions.map((_, n) => n)
      const id = bookOf(call).nextId('sparringRecord')
      const attempt: Attempt = { id, task, memberId: call.member.id, time: Date.now(), seq, answers: [], useTime: 0 }
      // Put in front, so that lists show the newest attempt first.
      bookOf(call).attempts.unshift(attempt)
      return { id, questionSeq: seq.join() }
    }),
  'PUT api/v1/ai/sparring/task/record/:id': (call) => {
    // Keeps the first closing time, so handing in again does not start the judgement anew.
    attemptOf(call, call.params.id).closed ??= Date.now()
  },
  'POST api/v1/ai/sparring/task/answer/record': (call) =>
    once(call, () => {
      const { recordId, questionId, answer, duration, useTime } = call.body
      const attempt = attemptOf(call, recordId)
      // Must come before the push: a closed or ended attempt takes no more answers, and its total
      // stays as it was judged.
      if (attempt.closed || bookOf(call).ended.has(recordId))
        refuse(PUSHED_OUT, say('练习已结束', 'This attempt has been ended'))
      const question = questionsOf(attempt.task).find(({ id }) => id === questionId) ?? gone()
      const given = { id: bookOf(call).nextId('sparringAnswer'), question, answer, duration: Number(duration) }
      attempt.answers.push(given)
      // Sums up the time of the single answers; `once` keeps an answer that is sent again from
      // counting twice.
      attempt.useTime += Number(useTime)
      return given.id
    }),
  'GET api/v1/ai/sparring/task/record/next/:id': (call) => {
    const attempt = attemptOf(call, call.params.id)
    // The number of indexes already asked is also the next index. With one question and a further
    // one, "0" brings "1", and "0,1" brings no more.
    const asked = call.query.seq?.split(',').length ?? 0
    const hasMore = asked < questionsOf(attempt.task).length
    return { code: GENERATION_STATUS.SUCCESS, questionSeq: hasMore ? String(asked) : '' }
  },

  'GET api/v1/ai/sparring/task/record/list': (call) => {
    const { taskType, taskId } = call.query
    const own = bookOf(call).attempts.filter(
      ({ memberId, task }) =>
        memberId === call.member.id && (taskId ? task.id === taskId : task.taskType === Number(taskType)),
    )
    const rows = own.map((attempt) => {
      const code = codeOf(bookOf(call), attempt)
      const score = code === GENERATION_STATUS.SUCCESS ? totalOf(attempt) : -1
      return { id: attempt.id, name: attempt.task.name, time: attempt.time, score, isPass: isPassed(attempt), code }
    })
    return page(rows, call.query)
  },
  'GET api/v1/ai/sparring/task/record/analysis/:id': analysisOf,
  'POST api/v1/ai/sparring/task/record/analysis/reset/:id': (call) => {
    const attempt = attemptOf(call, call.params.id)
    bookOf(call).fails.delete(attempt.id)
    // Sets the closing time anew, unlike the PUT above: the attempt counts as being judged once
    // more and then succeeds.
    attempt.closed = Date.now()
  },
  'GET api/v1/ai/sparring/task/record/info/:id': (call) => {
    const { task, answers } = attemptOf(call, call.params.id)
    return answers.map(({ question: { id, content }, ...answer }) => ({
      ...answer,
      question: { id, content, duration: CLIP_LENGTH, fileId: clipOf(call, task) },
      humanAnswer: say('好的，我们继续。', 'All right, let us go on.'),
    }))
  },

  'GET api/v1/ai/sparring/task/answer/record/analysis/all': (call) =>
    (call.query.ids ?? '').split(',').map((id) => {
      // One unknown id refuses the whole batch.
      const answer = answerOf(call, id)
      const hasFailed = bookOf(call).fails.has(id)
      return { id, code: String(hasFailed ? GENERATION_STATUS.FAIL : GENERATION_STATUS.SUCCESS), ...comment(answer) }
    }),
  'GET api/v1/ai/sparring/task/answer/record/analysis/:id': (call) => comment(answerOf(call, call.params.id)),
  'POST api/v1/ai/sparring/task/answer/record/analysis/reset/:id': (call) =>
    void bookOf(call).fails.delete(answerOf(call, call.params.id).id),

  'GET api/v1/ai/sparring/human/answer': (call) => {
    // Called only for its refusal when the answer is not the caller's.
    answerOf(call, call.query.answerId)
    return { content: say('好的，我们继续。', 'All right, let us go on.'), fileId: clipIn(storeOf(call), 'sound') }
  },
  'GET api/v1/ai/file-service/preview/:id': (call) => ({
    previewUrl: addressOf(call, call.params.id!),
    duration: CLIP_LENGTH,
  }),
  'POST api/v1/ai/file-service/upload/pcm-to-mp3/update-question/:id': (call) => {
    const { file } = call.body as { file: SentFile }
    // The answer is looked up before the file is added, so an unknown id leaves no stray recording
    // in the store.
    answerOf(call, call.params.id).fileId = storeOf(call).add('answer.wav', asWav(file.bytes)).id
  },
} satisfies SiteAnswers

/** Browsers play raw sound only with a head. */
function asWav(pcm: Buffer): Buffer {
  // The head describes 16-bit mono sound at 16,000 samples a second, hence 32,000 bytes a second
  // and 2 bytes a sample. Sound of another form would play at the wrong speed. The first size
  // leaves out the 8 bytes up to its own end: one second of sound gives 32,036 there and 32,000 at
  // offset 40.
  const head = Buffer.alloc(44)
  head.write('RIFF', 0)
  head.writeUInt32LE(36 + pcm.length, 4)
  head.write('WAVEfmt ', 8)
  head.writeUInt32LE(16, 16)
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(16_000, 24)
  head.writeUInt32LE(32_000, 28)
  head.writeUInt16LE(2, 32)
  head.writeUInt16LE(16, 34)
  head.write('data', 36)
  head.writeUInt32LE(pcm.length, 40)
  return Buffer.concat([head, pcm])
}
