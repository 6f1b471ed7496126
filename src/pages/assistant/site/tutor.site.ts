/*
 * Answers the assistant's requests for the tutors of courses, classes and exams. One list of
 * resources ties each thing to its knowledge base, and the handlers search it from either side: by
 * the thing's id or by the knowledge base's id. Handed-in papers come from the state under `exams`
 * and are rewritten into the assistant's form. Answers to guide questions are scored by the words
 * they contain and kept in the assistant's book for each member, where the later requests for
 * scores and red marks read them.
 */
import type { ServerAnswer, ServerQuestion } from '@/pages/exam/shared/exam.types'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { bilingual, type Company, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { makeAssistantBook } from './assistantBook'
import { speak } from './chat.site'

/**
 * Reading and writing of judged answers both go through this one key, so they meet in the same
 * book.
 */
const bookOf = ({ state }: SiteCall) => state('assistant', makeAssistantBook)

/**
 * Values of `businessType`. A query carries them as text, so the filters below compare
 * `String(businessType)`.
 */
const COURSE = 2
const CLASS = 3
const EXAM = 4

/** Classes that are over keep their tutors: those of today stand behind them. */
const earlier = Array.from({ length: 5 }, (_, n) => ({
  thing: bilingual(
    { id: makeId('earlierClass', n) },
    { name: [`${2025 - n} 届班组长班`, `Team Leaders of ${2025 - n}`] },
  ),
  businessType: CLASS,
  knowledgeId: makeId('knowledgeBase', 6 + n),
}))
/** What has a tutor. The course is the one whose page offers it. */
const resources = ({ courses, classes, exams }: Company) => [
  { thing: courses.machine, businessType: COURSE, knowledgeId: makeId('knowledgeBase', 0) },
  { thing: courses.safety, businessType: COURSE, knowledgeId: makeId('knowledgeBase', 1) },
  { thing: courses.quality, businessType: COURSE, knowledgeId: makeId('knowledgeBase', 2) },
  { thing: classes.lecturer, businessType: CLASS, knowledgeId: makeId('knowledgeBase', 5) },
  ...earlier,
  { thing: classes.foreman, businessType: CLASS, knowledgeId: makeId('knowledgeBase', 3) },
  { thing: exams.safety, businessType: EXAM, knowledgeId: makeId('knowledgeBase', 4) },
]
const asResource = ({ thing, businessType, knowledgeId }: ReturnType<typeof resources>[number]) => ({
  id: thing.id,
  businessId: thing.id,
  businessName: thing.name,
  businessType,
  knowledgeId,
})

/**
 * Chinese, English, then the words that earn points, parted by spaces. The id of a question comes
 * from its place here, so a new one belongs at the end: put in between, it would take over the
 * answers already judged for its neighbour.
 */
const QUESTIONS = [
  ['开工前要检查哪三样？', 'Which three things do you check before you start?', '油位 气压 防护门 检查'],
  ['发现异常时第一步做什么？', 'Something is wrong. What do you do first?', '停机 停线 停 报告'],
  ['为什么首件必须签字？', 'Why is the first part signed off?', '质量 责任 批量 合格'],
] as const
const questionId = (n: number) => makeId('tutorQuestion', n)
/**
 * Member and question together make the key, so members don't see each other's answers. Whoever
 * has not answered gets an empty list, never undefined.
 */
const judgedBy = (call: SiteCall, id: string) => bookOf(call).judged.get(`${call.member.id} ${id}`) ?? []

/**
 * Types whose answers name options. What is neither here nor YES_OR_NO has no letters and keeps
 * its parts as they were written.
 */
const CHOICES = [1, 2, 10]
const YES_OR_NO = 3
/** A question as the assistant's service holds it: options go by letters, answers of several parts are joined. */
function asked(
  { id, type, score, content, questionAttrCopys = [] }: ServerQuestion,
  answers: Map<string, ServerAnswer>,
) {
  const own = answers.get(id)
  // Sorted by `order` first, lettered after: orders 2, 0, 1 become C, A, B. The copy is needed
  // because `sort` works in place and would rearrange the paper in the exam book. The letters
  // suffice for eight options.
  const options = CHOICES.includes(type)
    ? [...questionAttrCopys]
        .sort((a, b) => Number(a.order) - Number(b.order))
        .map((option, n) => ({ ...option, letter: 'ABCDEFGH'[n]! }))
    : []
  // An answer of options holds their names: "0,2" becomes "A@answer@C" if the first and the third
  // option are named 0 and 2. A part that matches no option stays as it is. An empty answer to a
  // yes-or-no question stays empty, so that it isn't told as False.
  const read = (answer: string) =>
    type === YES_OR_NO
      ? answer && (answer === '1' ? say('正确', 'True') : say('错误', 'False'))
      : answer
          .split(',')
          .map((part) => options.find(({ name }) => String(name) === part)?.letter ?? part)
          .join('@answer@')
  // An option of type '0' is a right one. Questions without options take their right answer from
  // the last attribute instead, put through `read` so that it is worded like the member's own.
  const right = options.filter((option) => option.type === '0').map(({ letter }) => letter)
  return {
    questionCopyId: id,
    type,
    score,
    content,
    questionAttrCopys: options.map(({ letter, value }) => ({ name: letter, value })),
    rightAnswer: options.length ? right.join('@answer@') : read(String(questionAttrCopys.at(-1)?.value ?? '')),
    answerRecordInfo: { answer: read(String(own?.answer ?? '')), score: own?.score ?? 0 },
  }
}

/** The paper as the member handed it in. */
function examAnswer(call: SiteCall) {
  // The query's id is that of the knowledge base, not of the exam.
  const resource = resources(call.company).find(({ knowledgeId }) => knowledgeId === call.query.id)
  if (!resource) refuse(404, 'no such exam', 404)
  const book = call.state('exams', makeExamBook)
  // Attempts that are still open have no `submitTime` and are left out; of the rest the last in
  // the book's order counts.
  const attempt = book
    .attemptsOf(resource!.thing.id, call.member.id)
    .filter(({ submitTime }) => submitTime)
    .pop()
  // An exam that was never handed in is no error: the answer is a paper without questions.
  if (!attempt) return { questions: [] }
  return { questions: book.papers[attempt.examId]!.questions.map((question) => asked(question, attempt.answers)) }
}

export default {
  'GET api/v1/ai/tutor/marked': ({ company, query }) => {
    const asked = (query.ids ?? '').split(',')
    return resources(company)
      .filter(({ thing, businessType }) => String(businessType) === query.type && asked.includes(thing.id))
      .map(({ thing }) => thing.id)
  },
  'GET api/v1/course-study/course-info/front/ai/:id': ({ company, params }) => ({
    knowledgeId: resources(company).find(({ thing }) => thing.id === params.id)?.knowledgeId ?? '',
  }),
  'GET api/v1/ai/tutor/resource': ({ company, query }) => {
    const list = resources(company)
      .map(asResource)
      .filter(
        ({ businessType, businessName, knowledgeId }) =>
          String(businessType) === query.type &&
          businessName.includes(query.name ?? '') &&
          (!query.knowledgeId || knowledgeId === query.knowledgeId),
      )
    return page(list, query).items
  },
  'GET api/v1/ai/tutor/exam-answer': examAnswer,
  'GET api/v1/ai/tutor/guide-question': (call) => {
    const children = QUESTIONS.map(([zh, en], n) => {
      const judged = judgedBy(call, questionId(n))
      // The best of all tries counts: 700 and then 550 gives 700. The leading 0 is for no tries at
      // all, where `Math.max` would give -Infinity.
      const score = Math.max(0, ...judged.map((one) => one.score))
      return { id: questionId(n), content: say(zh, en), red: !judged.length, score }
    })
    // The mark on the whole stays until each question has been answered at least once, whatever
    // the score.
    return {
      guideQuestionList: [{ name: say('学完想一想', 'Think it over'), children }],
      red: children.some(({ red }) => red),
    }
  },
  'GET api/v1/ai/tutor/guide-answer': (call) => judgedBy(call, call.query.id ?? ''),
  'POST api/v1/ai/tutor/guide-answer': (call) => {
    const { id, answer = '' } = call.body as { id: string; answer?: string }
    // For an unknown id `findIndex` gives -1, and there is nothing at that place, so the request
    // is refused.
    const question = QUESTIONS[QUESTIONS.findIndex((_, n) => questionId(n) === id)] ?? refuse(404, 'no question', 404)
    // Words count one by one even when one holds another: an answer with 停机 also hits 停, which
    // makes two.
    const hits = question[2].split(' ').filter((word) => answer.includes(word))
    // No hit gives 550, one 700, two 850, three 1000; a fourth would make 1150 and is cut to 1000.
    const score = Math.min(1000, 550 + 150 * hits.length)
    const evaluation = hits.length
      ? say(
          `您提到了**${hits.join('、')}**，抓住了重点。${score < 1000 ? '还可以再补充一个现场的例子。' : ''}`,
          `You named **${hits.join(', ')}**: that is the point. ${score < 1000 ? 'An example from your hall would make it complete.' : ''}`,
        )
      : say('方向不错，请再结合操作规程说说具体的动作。', 'A good start. Say which steps the instructions ask for.')
    return speak(call, evaluation, {}, () => {
      const key = `${call.member.id} ${id}`
      // A new list is set instead of pushing to the old one: on the first try `judgedBy` returns
      // an empty list that is not in the book, and a push to it would be lost.
      bookOf(call).judged.set(key, [...judgedBy(call, id), { answer, evaluation, score }])
      return { score }
    })
  },
} satisfies SiteAnswers
