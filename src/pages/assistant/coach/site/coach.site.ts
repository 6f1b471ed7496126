/*
 * Answers the coach's requests on the local site, from project lists to practice, wrong questions,
 * report and ranking. Projects, passes and answers live in one book kept in the site's state: a
 * practice begins a pass, its questions are fetched by sequence, and `keep` stores what the member
 * answers. Lists, figures and ranking are worked out from those answers on each request. Essays
 * and reports are held back for the book's `judging` time, so that the page has something to wait
 * for.
 */
import { makeCoach } from '@/pages/study/site/documentGuide.site'
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { Verdict } from '../coach.types'
import { toQuestion } from './bank'
import { type Answer, makeCoachBook } from './coachBook'

const bookOf = ({ state }: SiteCall) => state('coachBook', makeCoachBook)
/**
 * Handlers with the project in the query or body pass its id; an undefined one falls back to the
 * path's.
 */
const projectOf = (call: SiteCall, id = call.params.id) => bookOf(call).projectOf(id)
const ownAnswers = (call: SiteCall, projectId: string) => bookOf(call).answersOf(call.member.id, projectId)

function listed(call: SiteCall, isMine: boolean) {
  const { status, endTimeOrder } = call.query
  const rows = bookOf(call)
    .projects.filter((project) => !isMine || project.isMine)
    .map((project) => {
      const { id, name, endTime, questions } = project
      // One entry per question, so answering the same question twice doesn't bring the project
      // nearer to its finish.
      const given = ownAnswers(call, id).size
      return {
        id,
        name,
        endTime,
        status: endTime > Date.now() ? 1 : 2,
        isMe: project.isMine ? 1 : 2,
        isFinish: Number(given >= questions.length),
      }
    })
    .filter((row) => !status || row.status === Number(status))
  // '1' puts the earliest end first, any other value the latest; without one the book's order
  // stays. It has to come before `page`, which would otherwise cut from unsorted rows.
  if (endTimeOrder) rows.sort((a, b) => (a.endTime - b.endTime) * (endTimeOrder === '1' ? 1 : -1))
  return page(rows, call.query)
}

/** An essay with some substance passes; the coach takes its time over it. */
function judgement(call: SiteCall) {
  const own = ownAnswers(call, call.query.projectId!).get(call.query.questionId!)
  if (!own) refuse(860023, say('还没有答过这道题', 'This question has no answer yet'))
  // The page takes status 1 as under way and asks again after its pause.
  if (Date.now() - own.at < bookOf(call).judging) return { aiStatus: 1 }
  // The verdict is settled at the first request after the wait and written into the stored answer,
  // so an essay that nobody asks about stays at 2 and out of the wrong ones. Eight characters
  // pass; seven are wrong.
  if (own.isRight === 2) own.isRight = own.answer.length >= 8 ? 1 : 0
  return {
    aiStatus: 0,
    isRight: own.isRight,
    aiParsingText: own.isRight
      ? say('<p>要点都提到了，顺序也对。</p>', '<p>You name what matters, in the right order.</p>')
      : say('<p>还差几个要点，请对照参考答案。</p>', '<p>Some points are missing: compare the reference answer.</p>'),
  }
}

/** The practice of a course's guide has questions of its own. */
const OF_GUIDE = [0, 1].map((n) => makeId('guideQuestion', n))

function keep(call: SiteCall, questionId: string): void {
  // These belong to no project in the book, so the lookup below would refuse them; they are
  // accepted and not stored.
  if (OF_GUIDE.includes(questionId)) return
  // The verdict is the one the page has worked out and sent, as a text; it isn't checked against
  // the bank here.
  const { projectId, answer, isRight } = call.body as { projectId: string; answer: string; isRight: string }
  const question = projectOf(call, projectId).questions.find(({ id }) => id === questionId)
  if (!question) refuse(860106, say('教练试题不存在', 'There is no such question'))
  // `at` starts the waiting time for an essay's judgement, so a new answer also starts that anew.
  const own: Answer = { answer, isRight: Number(isRight) as Verdict, at: Date.now() }
  // Replaces an earlier answer to the same question: a wrong one that is answered rightly leaves
  // the list of wrong ones.
  ownAnswers(call, projectId).set(question.id, own)
}

const wrongOnes = (call: SiteCall) => {
  const project = projectOf(call, call.query.projectId)
  const own = ownAnswers(call, project.id)
  // `n` is the place in the whole project, not among the wrong ones, so the sequence agrees with
  // the one used in a practice.
  return project.questions.flatMap((question, n) =>
    own.get(question.id)?.isRight === 0 ? [{ sent: toQuestion(question, n), own: own.get(question.id)! }] : [],
  )
}

export default {
  'GET api/v1/exam/coach-project-front/all-project-list': (call) => listed(call, false),
  'GET api/v1/exam/coach-project-front/my-project-list': (call) => listed(call, true),
  'GET api/v1/exam/coach-project-recommend/front-list': (call) =>
    bookOf(call)
      .projects.slice(0, 3)
      .map(({ id, name }) => ({ id, name })),
  'GET api/v1/exam/coach-project-front/project-member-statistics/:id': (call) => {
    const project = projectOf(call)
    const { accuracy, ...figures } = bookOf(call).figures(call.member.id, project, project.questions)
    const { id, name, endTime } = project
    return { id, name, endTime, status: endTime > Date.now() ? 1 : 2, questionAccuracy: accuracy, ...figures }
  },
  'GET api/v1/exam/coach-project/front/project-detail/:id': (call) => {
    const book = bookOf(call)
    const project = projectOf(call)
    const { texts } = call.state('coach', makeCoach)
    return project.nodes.map((node, n) => {
      // `questionNumber` is taken out of the figures so that it goes to the page as
      // `questionCount` only.
      const { questionNumber: questionCount, ...figures } = book.figures(
        call.member.id,
        project,
        book.questionsAt(project, node.id),
      )
      // Later spreads win over earlier ones; `pageNo` stands last so that the textbook's fields
      // can't replace it.
      return {
        ...node,
        ...figures,
        questionCount,
        guidanceFlag: Number(Boolean(texts.get(node.id))),
        ...book.textbook,
        pageNo: n + 1,
      }
    })
  },
  'GET api/v1/exam/coach-project/front/paragraph-guidance/:id': (call) => {
    const text = call.state('coach', makeCoach).texts.get(call.params.id!) ?? refuse(404, 'no such part', 404)
    return { content: say(...text) }
  },

  'GET api/v1/exam/coach-practice/get-record-id/v2': (call) => {
    const { projectId, type, recordId, questionNumber, knowledgeMapId = '' } = call.query
    const book = bookOf(call)
    const project = projectOf(call, projectId)
    const own = ownAnswers(call, project.id)
    // With an id an existing pass is picked up and no new one begins; an unknown id is refused
    // rather than replaced.
    let pass = recordId ? book.passes.find(({ id }) => id === recordId) : undefined
    if (recordId && !pass) refuse(860023, say('答题记录不存在', 'There is no such practice'))
    if (!pass) {
      // Type '3' narrows the practice to the questions of one node; other types draw on the whole
      // project.
      const all = type === '3' ? book.questionsAt(project, knowledgeMapId) : project.questions
      // With 10 questions of which 4 are answered, the new pass gets the other 6, or the first of
      // them up to `questionNumber`. Without that number `Number` gives NaN, and the slice has no
      // end.
      const open = all.filter(({ id }) => !own.has(id))
      // Whoever has answered all begins again.
      pass = book.begin(
        call.member.id,
        project,
        (open.length ? open : all).slice(0, Number(questionNumber) || undefined),
      )
    }
    return {
      recordId: pass.id,
      unansweredQuestionNum: pass.sequences.length,
      unansweredQuestionSequence: pass.sequences,
      bankCopyId: project.id,
    }
  },
  'GET api/v1/exam/coach-practice/enter/v2': (call) => {
    const { recordId, questionSequences = '', projectId } = call.query
    const pass = bookOf(call).passes.find(({ id, memberId }) => id === recordId && memberId === call.member.id)
    if (!pass) refuse(860023, say('答题记录不存在', 'There is no such practice'))
    // The page knows this code as a practice opened elsewhere: it tells the member and leaves.
    if (pass.isOver) refuse(860354, say('您已打开新的练习', 'You have opened another practice'))
    const { questions } = projectOf(call, projectId)
    // A sequence is a place in the project's list, counted from 0: '4,5' gives its fifth and sixth
    // question, whatever the pass holds.
    return questionSequences.split(',').map((place) => toQuestion(questions[Number(place)]!, Number(place)))
  },
  'GET api/v1/exam/coach-practice/get-answer-record': judgement,
  // Answers count in a practice that another phone has ended, too.
  'POST api/v1/exam/coach-practice/submit/v2': (call) => keep(call, call.body.questionId),
  'POST api/v1/exam/coach-practice/submit/batch': (call) => {
    // Ends every pass of this member in the project, after which `enter` refuses them all.
    for (const pass of bookOf(call).passes)
      if (pass.memberId === call.member.id && pass.projectId === call.body.projectId) pass.isOver = true
  },
  'POST api/v1/exam/coach-question/feedback': () => undefined,

  'GET api/v1/exam/wrong-question/list': (call) =>
    wrongOnes(call).map(({ sent, own }) => {
      // Option keys are places from 0, so 0 becomes A and 2 becomes C.
      const letter = (key: number) => String.fromCharCode(65 + key)
      const words = (isTrue: boolean) => (isTrue ? say('正确', 'Correct') : say('错误', 'Wrong'))
      const keys = own.answer.split(',').map(Number)
      // Type 0 marks a right option, hence the negation.
      const rights = sent.attrs.filter(({ type }) => !type).map(({ name }) => letter(name))
      // An essay shows its texts, true or false its words, and a choice its letters: the answer
      // '1,3' reads 'B,D'.
      const [myAnswer, standardAnswer] =
        sent.type === 5
          ? [own.answer, sent.attrs[0]!.value]
          : sent.type === 3
            ? [words(keys[0] === 1), words(sent.attrs[0]!.name === 1)]
            : [keys.map(letter).join(), rights.join()]
      return { ...sent, answer: own.answer, isRight: 0, isSubmit: true, myAnswer, standardAnswer }
    }),
  'GET api/v1/exam/wrong-question/enter': (call) => wrongOnes(call).map(({ sent }) => sent),
  'GET api/v1/exam/wrong-question/get-answer-record': judgement,
  'POST api/v1/exam/wrong-question/submit/:id': (call) => keep(call, call.params.id!),

  'PUT api/v1/exam/coach/textbook/intelligent-report/:id': (call) => {
    const book = bookOf(call)
    const project = projectOf(call)
    const { answerCount, answerRightCount, accuracy } = book.figures(call.member.id, project, project.questions)
    // Comes before the clock is touched, so a member without answers starts no report.
    if (!answerCount) return { status: 0 }
    const key = `${call.member.id} ${project.id}`
    // The first request starts the clock and a retry starts it again; the others just look at it.
    if (call.body.retry || !book.reports.has(key)) book.reports.set(key, Date.now())
    // The clock only delays the report. Its figures are those of the moment it is fetched, so
    // later answers show up without a retry.
    if (Date.now() - book.reports.get(key)! < book.judging) return { status: 1 }
    return {
      status: 2,
      report: say(
        `## 学习情况\n您已答 **${answerCount}** 题，答对 ${answerRightCount} 题，正确率 ${accuracy}%。\n\n## 建议\n1. 先重练错题\n2. 每天再练 10 题`,
        `## How you are doing\n**${answerCount}** questions answered, ${answerRightCount} of them right: ${accuracy}%.\n\n## What next\n1. Go through the wrong ones again\n2. Ten more questions a day`,
      ),
    }
  },
  'GET api/v1/aggregation/rank/coach-member-answer-right/total': (call) => {
    const project = projectOf(call, call.query.projectId)
    // Members without an answer are left out of the ranking altogether.
    const ranked = call.company.members
      .map((member) => ({ member, ...bookOf(call).figures(member.id, project, project.questions) }))
      .filter(({ answerCount }) => answerCount)
      .sort((one, other) => other.answerRightCount - one.answerRightCount)
    // Looked up before the list is cut to its limit, so someone in place 35 still reads 35 under a
    // list of 20. Whoever isn't ranked gives -1 + 1 = 0, which goes out as undefined.
    const rankNo = ranked.findIndex(({ member }) => member.id === call.member.id) + 1
    return {
      items: ranked.slice(0, Number(call.query.limit) || 20).map(({ member, answerRightCount }) => ({
        headPortrait: member.headPortraitPath,
        memberFullName: member.fullName,
        rightCount: answerRightCount,
      })),
      current: { headPortrait: call.member.headPortraitPath, rankNo: rankNo || undefined },
    }
  },
} satisfies SiteAnswers
