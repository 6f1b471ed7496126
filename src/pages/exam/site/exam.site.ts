/*
 * Answers the exam requests of a local site from a book of exams, papers and attempts held in the
 * site's state. A paper passes through in order: a password check or sign-up clears the way where
 * the exam asks for it, the paper request begins or continues an attempt with the solutions
 * hidden, submit hands it in, and a lecturer or teacher can then score it. infoOf and paperOf
 * build the replies, while own and toMark decide which attempts a request may reach. A refusal
 * ends the request, so the code after it relies on what was checked.
 */
import { tell } from '~/local/site/tell'
import { inBoth } from '~/local/site/texts'
import type { ServerQuestion } from '../shared/exam.types'
import {
  type Company,
  makeId,
  page,
  refuse,
  say,
  type SiteAnswers,
  type SiteCall,
  type SiteSockets,
} from '~/local/site/types'
import { type Attempt, type Exam, type ExamBook, makeExamBook, PASSED } from './examBook'
import { orderOf } from './papers'
import { admitFace, faceRuleOf, faceStatisticsOf } from './examFaces'

/**
 * The key and the maker must match those in the face check's handlers, which look up the same
 * attempts to stop and restart their clocks.
 */
const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('exams', makeExamBook)
/**
 * Name, description and cover live with the company, the rules of the exam in the book; the id
 * joins the two. Callers pass the id of an exam that the book knows.
 */
const thingOf = (company: Company, id: string) => Object.values(company.exams).find((exam) => exam.id === id)!

function infoOf(call: SiteCall, exam: Exam) {
  const book = bookOf(call)
  const mine = book.attemptsOf(exam.id, call.member.id)
  const { name, description, cover } = thingOf(call.company, exam.id)
  const records = mine.map(book.recordOf)
  // Sorts a copy, because the last entry of records must stay the latest attempt for examRecord
  // below. An open attempt has a null score, which counts as 0 here, and without attempts best is
  // undefined.
  const best = [...records].sort((a, b) => Number(b.score) - Number(a.score))[0]
  const {
    startTime,
    endTime,
    allowExamTimes,
    allowSwitchTimes,
    paperShowRule,
    showAnswerRule,
    minutes,
    passScore,
    accessSecret,
    needSignUp,
  } = exam
  const signUpId = book.signUps.get(book.key(exam.id, call.member.id))
  // The book keeps passScore as a percentage, but the reply gives points: 60 percent of the 600 in
  // the quality paper is 360. questionNum counts the parts of a composite question instead of the
  // question itself, so the safety paper's 9 entries make 11. joinNumber starts from 86, 69 or 52
  // by the exam's place and adds each member with an attempt once.
  return {
    id: exam.id,
    name,
    description,
    coverIdPath: cover,
    startTime,
    endTime,
    allowExamTimes,
    allowSwitchTimes,
    isAllowSwitch: true,
    paperShowRule,
    showAnswerRule,
    paperViewRule: 1,
    paperSortRule: 2,
    isShowParsing: true,
    duration: minutes,
    passScore: Math.round((passScore * book.papers[exam.id]!.totalScore) / 100),
    totalScore: book.papers[exam.id]!.totalScore,
    questionNum: book.papers[exam.id]!.questions.flatMap(book.partsOf).length,
    joinNumber:
      86 -
      17 * book.exams.indexOf(exam) +
      new Set(book.attempts.filter(({ examId }) => examId === exam.id).map(({ memberId }) => memberId)).size,
    credit: 200,
    rankType: 1,
    clientType: 0,
    isSetAccessSecret: Boolean(accessSecret),
    isSetPersonalCode: Boolean(exam.hasCodes),
    needFillOutInfo: Boolean(needSignUp),
    applicantNeedAudit: false,
    signUp: signUpId ? { id: signUpId, status: 1 } : null,
    examTimes: mine.length,
    topic: [{ topicId: call.company.topics.safety.id }],
    examRecord: mine.length ? { ...records.at(-1)!, topScoreRecordId: best?.id, topScore: best?.score } : null,
  }
}

/** While the member answers, nothing on the paper tells what is right. */
const hide = (question: ServerQuestion): ServerQuestion => ({
  ...question,
  parsing: '',
  subs: question.subs?.map(hide),
  questionAttrCopys: [3, 4, 5].includes(question.type)
    ? []
    : question.questionAttrCopys
        ?.filter(({ value }) => question.type !== 8 || !value.includes('|'))
        .map((option) => ({ ...option, type: '' })),
})
/**
 * Answers are kept by the id of the part, so a composite question itself gets null and its subs
 * carry the records. Options and parsing stay as they are, which is why this view serves only
 * papers already handed in.
 */
const withAnswers =
  (attempt: Attempt) =>
  (question: ServerQuestion): ServerQuestion => ({
    ...question,
    answerRecord: attempt.answers.get(question.id) ?? null,
    subs: question.subs?.map(withAnswers(attempt)),
  })

/**
 * The order of the spreads matters: infoOf brings the member's latest attempt as examRecord, and
 * the later examRecord replaces it with the attempt asked for. The show function decides whether
 * solutions are hidden or answers are added.
 */
const paperOf = (call: SiteCall, attempt: Attempt, show: (question: ServerQuestion) => ServerQuestion) => {
  const book = bookOf(call)
  const paper = book.papers[attempt.examId]!
  return {
    ...infoOf(call, book.examOf(attempt.examId)),
    ...faceRuleOf(call, attempt.examId),
    examRecord: { ...book.recordOf(attempt), ...faceStatisticsOf(call, attempt) },
    paper: { ...paper, questions: paper.questions.map(show) },
    currentTime: Date.now(),
    personalCode: book.codeOf(attempt),
  }
}
/**
 * Both the id and the member must fit, so somebody else's attempt gets the same refusal as an
 * unknown id.
 */
const own = (book: ExamBook, id: string, memberId: string) =>
  book.attempts.find((attempt) => attempt.id === id && attempt.memberId === memberId) ??
  refuse(30149, say('答题记录不存在', 'There is no such attempt'))
/** Only papers that wait for a person, and only those of other members. */
const toMark = (call: SiteCall, id: string) => {
  // The role is checked before the lookup, so a member without it learns nothing about which
  // attempts exist.
  if (!call.member.roles.some((role) => role === 'lecturer' || role === 'teacher'))
    refuse(30120, say('您没有阅卷权限', 'You may not mark papers'), 403)
  const found =
    bookOf(call).attempts.find((attempt) => attempt.id === id && attempt.submitTime) ??
    refuse(30149, say('试卷不存在', 'There is no such paper'))
  if (found.memberId === call.member.id) refuse(30120, say('不能批阅自己的试卷', 'Nobody marks their own paper'), 403)
  return found
}

export default {
  'GET api/v1/exam/exam/front/mine': (call) => {
    const { pageNum, size: pageSize, status } = call.query
    // The first match wins: 3 after any hand-in, 4 once the exam has ended, 2 with an open
    // attempt, otherwise 1. Somebody who handed in and then began again therefore still counts as
    // 3.
    const state = ({ id, endTime }: Exam) =>
      bookOf(call)
        .attemptsOf(id, call.member.id)
        .some(({ submitTime }) => submitTime)
        ? 3
        : endTime < Date.now()
          ? 4
          : bookOf(call).openOf(id, call.member.id)
            ? 2
            : 1
    // A missing, zero or non-numeric status is falsy after Number, and then every exam is listed.
    return page(
      bookOf(call)
        .exams.filter((exam) => !Number(status) || state(exam) === Number(status))
        .map((exam) => infoOf(call, exam)),
      { page: pageNum, pageSize },
    ).items
  },
  'GET api/v1/exam/exam/front/states': (call) =>
    call.query
      .examIds!.split(',')
      .flatMap((id) => bookOf(call).exams.filter((exam) => exam.id === id))
      .map((exam) => {
        // The reply follows the order of examIds, and an unknown id drops out because its filter
        // yields an empty list. A repeated id is answered twice.
        const { id, allowExamTimes, showAnswerRule, examTimes, examRecord } = infoOf(call, exam)
        return {
          id,
          allowExamTimes,
          showAnswerRule,
          isOverByPassExam: false,
          examRegist: {
            topScore: examRecord?.topScore ?? undefined,
            examTimes,
            isReset: 0,
            passStatus: examRecord?.status === 6 ? 1 : 0,
          },
        }
      }),
  'GET api/v1/exam/exam/front/:id': (call) => infoOf(call, bookOf(call).examOf(call.params.id!)),
  'GET api/v1/exam/exam/front/:id/rank': (call) => {
    const { attempts, recordOf } = bookOf(call)
    // Six colleagues fill the list, from 3800 points in 600 seconds down to 2800 points in 825
    // seconds.
    const samples = call.company.members
      .slice(4, 10)
      .map((member, n) => ({ member, score: 3800 - n * 200, seconds: 600 + n * 45 }))
    // Each passed attempt is an entry of its own, so one member can stand in the list several
    // times.
    const real = attempts
      .filter(
        (attempt) => attempt.examId === call.params.id && attempt.submitTime && recordOf(attempt).status === PASSED,
      )
      .map((attempt) => ({
        member: call.company.members.find(({ id }) => id === attempt.memberId)!,
        score: recordOf(attempt).score!,
        seconds: Math.round((attempt.submitTime! - attempt.startTime) / 1000),
      }))
    // Less time ranks higher, which fits rankType 1; at equal times the higher score goes first.
    // Ranks simply count up, so equal entries don't share one. The member's own ranking is their
    // first entry, or 0 without any.
    const data = [...samples, ...real]
      .sort((a, b) => a.seconds - b.seconds || b.score - a.score)
      .map(({ member, score, seconds }, n) => ({
        memberId: member.id,
        name: member.fullName,
        organizationName: member.organization.name,
        headPortraitPath: member.headPortraitPath,
        score,
        seconds,
        rank: n + 1,
      }))
    return {
      status: 'ok',
      rankType: 1,
      ranking: data.find(({ memberId }) => memberId === call.member.id)?.rank ?? 0,
      data,
    }
  },
  'POST api/v1/exam/exam/check-code': (call) => {
    const { examId, accessSecret, personalCode, needCheckPersonalCode } = call.body
    const book = bookOf(call)
    const open = book.openOf(examId, call.member.id)
    // A personal code belongs to an attempt, so it is compared only if one is open; before the
    // first begin there is nothing to compare with.
    if (Number(needCheckPersonalCode) && open && personalCode !== book.codeOf(open))
      refuse(30123, say('个人考试码不正确', 'Your own code is wrong'))
    const { accessSecret: secret } = book.examOf(examId)
    // The body may carry the password as a number, hence String before the comparison with the
    // stored text.
    if (secret && String(accessSecret) !== secret) refuse(30122, say('考试密码不正确', 'The exam password is wrong'))
    // begin uses this entry up when it makes a new attempt at an exam with a password, so the next
    // attempt needs the password again. A refusal above leaves no entry.
    book.admitted.add(book.key(examId, call.member.id))
    return { status: 1 }
  },
  'POST api/v1/exam/sign-up': (call) => {
    const book = bookOf(call)
    const id = makeId('examSignUp', book.signUps.size)
    // examOf refuses an unknown exam before anything is stored. Signing up again replaces the id
    // under the same key, so a member holds at most one per exam.
    book.signUps.set(book.key(book.examOf(call.body.examId).id, call.member.id), id)
    return { id }
  },
  'DELETE api/v1/exam/sign-up/:id': (call) => {
    const { signUps } = bookOf(call)
    // Keys end with the member's id, so the request removes the member's own sign-up only; an id
    // that doesn't fit changes nothing.
    for (const [key, id] of signUps) if (id === call.params.id && key.endsWith(call.member.id)) signUps.delete(key)
  },
  'GET api/v1/exam/exam-record/check-time': (call) => {
    const book = bookOf(call)
    const { id, endTime } = book.examOf(call.query.examId!)
    // An open attempt may go on even when the exam's own end has passed, because its minutes run
    // from its start.
    return { status: Number(Boolean(book.openOf(id, call.member.id)) || endTime > Date.now()) }
  },
  'GET api/v1/exam/exam-record/check-repeat': (call) => {
    const book = bookOf(call)
    const { id, allowExamTimes } = book.examOf(call.query.examId!)
    // A limit of 0 means no limit. The open attempt is among those counted, so with 3 allowed and
    // the third still open isAllowed is false, yet the status stays 1 and the member can return to
    // it.
    const isAllowed = !allowExamTimes || book.attemptsOf(id, call.member.id).length < allowExamTimes
    return { status: Number(Boolean(book.openOf(id, call.member.id)) || isAllowed) }
  },
  'POST api/v1/exam/exam-record/paper': (call) => {
    // The face is checked before begin, so a refused photo uses up no attempt. Whoever has an open
    // attempt goes on without a new photo.
    if (!bookOf(call).openOf(call.body.examId, call.member.id)) admitFace(call, call.body.examId)
    return paperOf(call, bookOf(call).begin(call.body.examId, call.member), hide)
  },
  'GET api/v1/exam/exam-record/front/mine': (call) =>
    bookOf(call)
      .attemptsOf(call.query.examId!, call.member.id)
      .filter(({ submitTime }) => submitTime)
      .map(bookOf(call).recordOf),
  'GET api/v1/exam/exam-record/:id/paper': (call) => {
    const attempt = own(bookOf(call), call.params.id!, call.member.id)
    // The reply below shows solutions, so it has to wait for submitTime.
    if (!attempt.submitTime) refuse(30119, say('交卷后才能查看', 'You can look at it once it is handed in'))
    return paperOf(call, attempt, withAnswers(attempt))
  },
  // Computers leave a record for each question, also where nobody has answered.
  'GET api/v1/exam/exam-record/:id/answers': (call) => {
    // Goes through the parts of the paper rather than the stored answers, so unanswered ones
    // appear too. For type 4 the empty record is the bare separator between blanks, the one that
    // judge splits at.
    const { examId, answers } = own(bookOf(call), call.params.id!, call.member.id)
    return bookOf(call)
      .papers[examId]!.questions.flatMap(bookOf(call).partsOf)
      .map(
        ({ id: questionId, type }) => answers.get(questionId) ?? { questionId, answer: type === 4 ? '@answer@' : null },
      )
  },
  'GET api/v1/exam/exam-record/paper-order': (call) => orderOf(bookOf(call).papers[call.query.examId!]!.questions),
  'POST api/v1/exam/exam-record/submit': (call) => {
    // The answers arrive either as a list or as its JSON text; handIn takes a list. Sending the
    // same hand-in again returns the known attempt unchanged.
    const { examRecordId, answers } = call.body
    const attempt = bookOf(call).handIn(
      examRecordId,
      call.member.id,
      typeof answers === 'string' ? JSON.parse(answers) : answers,
    )
    return { status: 1, examRecordId: attempt.id }
  },
  'POST api/v1/exam/exam-record/switch-screen': (call) => ({
    status: (own(bookOf(call), call.body.examRecordId, call.member.id).switchTimes = Number(call.body.times)),
  }),
  'GET api/v1/exam/exam-record/screenshot': () => ({ captureTimesLimit: 3 }),
  'POST api/v1/exam/exam-record/netstat': () => ({ status: 1 }),
  'GET api/v1/exam/mark/paper': (call) => {
    const attempt = toMark(call, call.query.examRecordId!)
    return paperOf(call, attempt, withAnswers(attempt))
  },
  'POST api/v1/exam/mark/submit': (call) => {
    const attempt = toMark(call, call.body.examRecordId)
    const scores = call.body.scores as { questionId: string; score: number }[]
    const questions = bookOf(call).papers[attempt.examId]!.questions.flatMap(bookOf(call).partsOf)
    // Highest points by part. An id that isn't on the paper falls back to 0 below, so more than 0
    // for it is refused.
    const most = new Map(questions.map(({ id, score }) => [id, score]))
    // All scores are checked before the first is written, so one score out of range leaves the
    // whole paper as it was.
    if (!scores.every(({ questionId, score }) => score >= 0 && score <= (most.get(questionId) ?? 0)))
      refuse(30121, say('评分超出题目分值', 'More points than the question has'))
    // A question without an answer record is passed over and keeps counting as 0. Replacing a null
    // score is what takes the attempt out of the waiting status, since recordOf works the status
    // out anew each time.
    for (const { questionId, score } of scores) {
      const answer = attempt.answers.get(questionId)
      if (answer) Object.assign(answer, { score, isRight: Number(score > 0) })
    }
    const { examId, memberId } = attempt
    // Comes after the scores are in place, so a member who follows the message finds the marked
    // paper.
    tell(
      call,
      memberId,
      'exam',
      examId,
      ['试卷已批改', 'Your paper was marked'],
      inBoth(() => thingOf(call.company, examId).name),
    )
    return { msg: 1, score: bookOf(call).recordOf(attempt).score }
  },
} satisfies SiteAnswers

/** The exam's own line to each phone; the site's tests send events over it: `site.emit('/regular-exam', 'message', { type: 1000 }, memberId)`. */
export const sockets: SiteSockets = {
  '/regular-exam': (socket) =>
    socket.on('message', ({ data }: { data?: { PING?: string } } = {}) => {
      // Keeps the line alive: a message with PING gets its reply, others are ignored. The default
      // argument covers a message without any content.
      if (data?.PING) socket.emit('message', { data: 'PANG' })
    }),
}
