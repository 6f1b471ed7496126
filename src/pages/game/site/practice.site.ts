/*
 * Serves practices from the paper to the result, and keeps each member's wrong questions for going
 * over them again. Asking for a paper resumes the open attempt or starts a new one; answers are
 * cached in the attempt, and handing in settles it. Settling happens on submit, or when a paper is
 * asked for and the open attempt has run out of time. `submitTime` marks the step: from then on
 * answers are fixed, the attempt counts against the limit, and its score uses up part of the
 * maximum for its kind.
 */
import { bookPoints } from '~/local/site/points'
import { encipher } from '~/local/site/sessions'
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { bookExperience } from './experience'
import { type Attempt, makePostPracticeBook, practicesOf, questionsOf } from './practiceBook'
import { isRightAnswer, type SiteQuestion } from './questions'

const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('post practices', makePostPracticeBook)
const all = () => [1, 2, 3, 4].flatMap(practicesOf)
const practiceOf = (id: string | undefined) =>
  all().find((practice) => practice.id === id) ?? refuse(32227, say('练习不存在', 'There is no such practice'))
/**
 * Makes the set on first use and stores it before returning it, so callers can add to or delete
 * from the result directly and the change stays.
 */
const wrongOf = (call: SiteCall, practiceId: string) => {
  const { wrong } = bookOf(call)
  const key = `${call.member.id} ${practiceId}`
  if (!wrong.has(key)) wrong.set(key, new Set())
  return wrong.get(key)!
}
const handedIn = (call: SiteCall, type: number) =>
  bookOf(call).attempts.filter((one) => one.memberId === call.member.id && one.type === type && one.submitTime)
/**
 * A `num` of null means no limit, and `residueNum` is then undefined rather than 0, which the
 * paper request relies on. Otherwise only attempts handed in count: 3 allowed and 2 handed in
 * leave 1.
 */
const ruleOf = (call: SiteCall, type: number) => {
  const { num } = bookOf(call).kinds[type]!
  return { num, residueNum: num === null ? undefined : Math.max(0, num - handedIn(call, type).length) }
}
/**
 * Never below 0, and Infinity for a kind without seconds. Part seconds are dropped from the time
 * used: 100.4 seconds into 300 leaves 200.
 */
function secondsLeft(call: SiteCall, { type, startTime }: Attempt): number {
  const { seconds } = bookOf(call).kinds[type]!
  return seconds ? Math.max(0, seconds - Math.floor((Date.now() - startTime) / 1000)) : Infinity
}
const attemptOf = (call: SiteCall, id: string | undefined) =>
  bookOf(call).attempts.find((one) => one.id === id && one.memberId === call.member.id) ??
  refuse(32217, say('答题记录不存在', 'There is no such attempt'))

/**
 * The plain `isRight` is taken out of each option and goes along only enciphered, as text.
 */
const sent = ({ id, questionId, type, content, parsing, options }: SiteQuestion) => ({
  id,
  questionId,
  type,
  content,
  parsing,
  answerAnalysis: { answerTimes: 86, rightRate: 712_000 },
  questionAttrCopies: options.map(({ isRight, ...option }) => ({ ...option, isRightAes: encipher(String(isRight)) })),
})
/**
 * Answers to questions that aren't in this attempt don't count, and a question without an answer
 * adds nothing.
 */
const scoreOf = ({ questions, answers }: Attempt) =>
  answers.filter(({ questionCopyId, answer }) => {
    const question = questions.find(({ id }) => id === questionCopyId)
    return question && isRightAnswer(question, answer)
  }).length

/** Counts once: whoever hands in again hears the same. */
function settle(call: SiteCall, attempt: Attempt) {
  const { jf, jfM, jy, jyM, ...kind } = bookOf(call).kinds[attempt.type]!
  // Only attempts handed in before this one count. While it is still open, Infinity lets all the
  // others through; afterwards its own time is the bound, so asking again later gives the same
  // record.
  const earlier = handedIn(call, attempt.type).filter(
    (one) => one !== attempt && one.submitTime! < (attempt.submitTime ?? Infinity),
  )
  const before = earlier.reduce((sum, one) => sum + scoreOf(one), 0)
  // A maximum of 0 means there is none, hence the `|| Infinity`. For kind 1, 12 right answers
  // earlier give 10 points, held at the maximum, and 24 experience.
  const ruleRecord = {
    periodIntegral: Math.min(jfM || Infinity, before * (jf ?? 0)),
    periodExperience: Math.min(jyM || Infinity, before * jy),
  }
  if (!attempt.submitTime) {
    // Set before the return value is built, so that `residueNum` already counts this attempt.
    attempt.submitTime = Date.now()
    const right = scoreOf(attempt)
    // Gives only what the maximum still leaves. In kind 1, with 8 right earlier and 5 now, that is
    // 2 points, not 5. A kind whose `jf` is null ends at 0 and books no points.
    const points = Math.min(right * (jf ?? 0), (jfM || Infinity) - ruleRecord.periodIntegral)
    if (points > 0)
      bookPoints(call, call.member.id, {
        key: attempt.id,
        score: points,
        reason: ['岗位练习', 'Practice for the position'],
      })
    bookExperience(
      call,
      call.member.id,
      attempt.id,
      '',
      Math.min(right * jy, (jyM || Infinity) - ruleRecord.periodExperience),
    )
    const wrong = wrongOf(call, attempt.practiceId)
    // Questions are only added here; a right answer in a later attempt doesn't take one out. That
    // is left to the wrong-answered request.
    for (const { questionCopyId, errorRule } of attempt.answers) if (errorRule) wrong.add(questionCopyId)
  }
  return {
    time: attempt.submitTime - attempt.startTime,
    practiceEndTime: practiceOf(attempt.practiceId).disableTime,
    rule: { jf, jfM, jy, jyM, num: kind.num, residueNum: ruleOf(call, attempt.type).residueNum },
    ruleRecord,
  }
}

export default {
  'GET api/v1/exam/post-practice/front/rules': (call) =>
    [1, 2, 3, 4].map((type) => ({ type, status: true, ...ruleOf(call, type) })),
  'GET api/v1/exam/post-practice/front/list': (call) => {
    const { type, status } = call.query
    return page(
      practicesOf(Number(type)).filter((practice) => !status || practice.status === Number(status)),
      call.query,
    )
  },
  // The kind as the app's pages count it.
  'GET api/v1/aggregation/search/answerPractice': ({ query }) =>
    page(
      practicesOf(1)
        .map((practice) => ({ ...practice, type: 2 }))
        .filter(({ name, status }) => status === 3 && name.includes(query.name ?? '')),
      query,
    ),
  'GET api/v1/exam/post-practice/front/paper': (call) => {
    const { id: practiceId, name, status, type } = practiceOf(call.query.practiceId)
    if (status !== 3) refuse(32222, say('练习已结束', 'The practice is over'))
    const { attempts, kinds } = bookOf(call)
    const own = attempts.find(
      (one) => one.memberId === call.member.id && one.practiceId === practiceId && !one.submitTime,
    )
    // Whoever never came back: what the service knows of it is handed in.
    const isOverdue = own && type !== 4 && !secondsLeft(call, own)
    // Comes before the check of attempts left, so the overdue one is counted there. With 3 allowed
    // and 2 handed in, settling it uses the last and the new paper is refused.
    if (isOverdue) settle(call, own)
    let attempt = isOverdue ? undefined : own
    if (!attempt) {
      // Only a new attempt is checked; one that is resumed has its place already. Without a limit
      // the value is undefined and passes.
      if (ruleOf(call, type).residueNum === 0) refuse(32223, say('次数已用完', 'No attempts left'))
      attempt = {
        id: makeId('post attempt', attempts.length),
        memberId: call.member.id,
        practiceId,
        type,
        startTime: Date.now(),
        questions: questionsOf(practiceId),
        answers: [],
      }
      attempts.push(attempt)
    }
    return {
      id: attempt.id,
      practiceId,
      practiceName: name,
      questionTime: kinds[type]!.seconds,
      cacheTime: type === 4 ? undefined : secondsLeft(call, attempt),
      paper: { questionNum: attempt.questions.length, questionCopies: attempt.questions.map(sent) },
    }
  },
  'GET api/v1/exam/post-practice/front/remain-time': (call) => {
    const attempt = attemptOf(call, call.query.recordId)
    return secondsLeft(call, attempt)
  },
  'POST api/v1/exam/post-practice/front/cache': (call) => {
    const attempt = attemptOf(call, call.body.recordId)
    if (!attempt.submitTime) attempt.answers = JSON.parse(call.body.answerRecords)
  },
  'POST api/v1/exam/post-practice/front/submit': (call) => {
    const attempt = attemptOf(call, call.body.recordId)
    // The answers have to be in place before settling, which scores what the attempt holds. On a
    // repeat they are left alone.
    if (!attempt.submitTime) attempt.answers = JSON.parse(call.body.answerRecords)
    return settle(call, attempt)
  },

  'GET api/v1/exam/post-practice/front/wrong-list': (call) =>
    page(
      all()
        .map(({ id, name, type }) => ({ id, name, type, errorCount: wrongOf(call, id).size }))
        .filter(({ errorCount }) => errorCount),
      call.query,
    ).items,
  'GET api/v1/exam/post-practice/front/wrong-paper': (call) => {
    const { id, name } = practiceOf(call.query.practiceId)
    // Finds the questions by id, so it depends on `questionsOf` giving a practice the same ids
    // each time.
    const questionCopies = questionsOf(id)
      .filter((question) => wrongOf(call, id).has(question.id))
      .map(sent)
    return {
      id: `wrong ${id}`,
      practiceId: id,
      practiceName: name,
      questionTime: 0,
      paper: { questionNum: questionCopies.length, questionCopies },
    }
  },
  'POST api/v1/exam/post-practice/front/wrong-answered': (call) => {
    wrongOf(call, call.body.practiceId).delete(call.body.questionCopyId)
  },
} satisfies SiteAnswers
