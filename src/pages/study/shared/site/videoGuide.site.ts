/*
 * Serves what accompanies a video: exercises, segments and the questions that members ask while
 * watching. Sections come from the study book shared with the course handlers, and their counts
 * decide how many exercises and segments are shown. Answers and asked questions are kept in a
 * guide of its own under the state key 'videoGuide'. An exercise list gives out ids whose last
 * digit leads back to the question, and a stored answer shows up in the member's next list.
 */
import type { CourseSection } from '@/contracts/course'
import { type Company, makeId, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { makeStudyBook } from './studyBook'

type Words = readonly [zh: string, en: string]
interface Question {
  timeStart: number
  type: 1 | 2 | 3
  name: Words
  content: Words
  options: Words[]
  /**
   * Indexes into the options, in ascending order: answer compares them as joined text.
   */
  right: number[]
  parsing: Words
}

/** One of each kind. A video takes as many of them as its section says. */
const QUESTIONS: Question[] = [
  {
    timeStart: 30,
    type: 1,
    name: ['随堂小测：找原因', 'Quick Check: Causes'],
    content: ['哪一种工具能最快看出主要原因？', 'Which tool shows the main cause at a glance?'],
    options: [
      ['直方图', 'Histogram'],
      ['排列图', 'Pareto chart'],
      ['检查表', 'Check sheet'],
    ],
    right: [1],
    parsing: [
      '排列图按大小排列原因，最左边的就是主要原因。',
      'A Pareto chart sorts the causes: the main one stands on the left.',
    ],
  },
  {
    timeStart: 90,
    type: 2,
    name: ['随堂小测：收集数据', 'Quick Check: Data'],
    content: ['哪些工具用来收集数据？', 'Which tools collect data?'],
    options: [
      ['检查表', 'Check sheet'],
      ['鱼骨图', 'Fishbone diagram'],
      ['分层法', 'Stratification'],
    ],
    right: [0, 2],
    parsing: ['鱼骨图整理的是想法，不是数据。', 'A fishbone diagram sorts ideas, not data.'],
  },
  {
    timeStart: 150,
    type: 3,
    name: ['随堂小测：控制图', 'Quick Check: Control Charts'],
    content: ['控制图上的每个点都必须落在中心线上。', 'Every point of a control chart must lie on the centre line.'],
    options: [],
    right: [1],
    parsing: [
      '只要在控制限以内并且没有规律，就是正常波动。',
      'Within the limits and without a pattern, points may scatter.',
    ],
  },
]
const SEGMENTS: { name: Words; content?: Words }[] = [
  {
    name: ['为什么需要工具', 'Why Tools Help'],
    content: [
      '凭感觉改善，往往改在不重要的地方。工具让大家看到同一组事实。',
      'Without facts we improve what matters least. Tools show everybody the same facts.',
    ],
  },
  { name: ['排列图', 'The Pareto Chart'] },
]

/** By the id of its first edition. */
const sectionOf = (call: SiteCall, id: string): CourseSection =>
  call
    .state('study', makeStudyBook)
    .courses.flatMap(({ courseChapters }) => courseChapters)
    .flatMap(({ courseChapterSections }) => courseChapterSections)
    .find(({ initSectionId }) => initSectionId === id) ?? refuse(30402, say('章节不存在', 'There is no such section'))
/**
 * For section s5 and n = 2 the exercise is s512 and its question s522. Both end in n, which
 * questionOf relies on, so there is room for ten questions at most.
 */
const exerciseId = (sectionId: string, n: number) => `${sectionId}1${n}`
/**
 * Takes the last character as the index, from the path or else the body. Digits without a
 * question, and a missing id, are refused.
 */
const questionOf = ({ params, body }: SiteCall) =>
  QUESTIONS[Number(String(params.id ?? body.id).slice(-1))] ??
  refuse(30403, say('题目不存在', 'There is no such question'))
const exercisesOf = (call: SiteCall) => {
  const { sectionId } = call.query
  // A section without an exerciseCount has no exercises, and a count above the number of questions
  // gives all of them.
  return QUESTIONS.slice(0, sectionOf(call, sectionId).exerciseCount ?? 0).map(({ timeStart, name }, n) => ({
    id: exerciseId(sectionId, n),
    name: say(...name),
    questionId: `${sectionId}2${n}`,
    timeStart,
    showStatus: 0,
    skipStatus: 1,
    exitStatus: 0,
  }))
}

interface BarrageQuestion {
  id: string
  attachmentId?: string
  askTime: number
  content: string
  num: number
}

/** What members answered in videos, and what they asked. Tests read it with `site.state('videoGuide', makeVideoGuide)`. */
export function makeVideoGuide(company: Company) {
  // This book is built only for its list of courses; study recorded in the shared one is not
  // touched.
  const guided = makeStudyBook(company)
    .courses.flatMap(({ courseChapters }) => courseChapters)
    .flatMap(({ courseChapterSections }) => courseChapterSections)
    .filter(({ guideStudyFlag }) => guideStudyFlag)
  const asked: [askTime: number, text: Words, num: number][] = [
    [4, ['七种工具要按顺序用吗？', 'Do we use the seven tools in order?'], 12],
    [11, ['小班组也需要吗？', 'Does a small team need them too?'], 5],
    [26, ['排列图用什么软件画？', 'What do you draw a Pareto chart with?'], 8],
    [64, ['数据不够怎么办？', 'What if there is too little data?'], 3],
  ]
  return {
    /** By member and exercise; the last one counts. */
    answers: new Map<string, { answerStatus: number; index: string; times: number }>(),
    questions: guided.flatMap(({ attachmentId }, video) =>
      asked.map(([askTime, text, num], n): BarrageQuestion => ({
        id: makeId('barrage', video * 10 + n),
        attachmentId,
        askTime,
        num,
        // A getter, because the guide is made once: the words are chosen when a request reads
        // them.
        get content() {
          return say(...text)
        },
      })),
    ),
  }
}
const guideOf = (call: SiteCall) => call.state('videoGuide', makeVideoGuide)

const question = (call: SiteCall, hasAnswer: boolean) => {
  const { type, content, options, right, parsing } = questionOf(call)
  // Questions of type 3 have no options of their own. True is index 0 and False is 1, so a right
  // of [1] means that the statement is false.
  const attrs = type === 3 ? [say('正确', 'True'), say('错误', 'False')] : options.map((words) => say(...words))
  // The right answers and the explanation are added only for the preview.
  return {
    content: `<p>${say(...content)}</p>`,
    type,
    attrs: attrs.map((value, index) => ({ value, index, ...(hasAnswer && { answer: right.includes(index) ? 1 : 0 }) })),
    ...(hasAnswer && { parsing: say(...parsing) }),
  }
}

function answer(call: SiteCall) {
  const { body, member } = call
  const { right, parsing } = questionOf(call)
  const index = String(body.index)
  // The order of choosing does not matter: "2,0" is sorted to "0,2" and matches [0, 2]. A part of
  // the choice is wrong, as the texts must be equal.
  const answerStatus = index.split(',').map(Number).sort().join() === right.join() ? 1 : 0
  const { answers } = guideOf(call)
  const key = `${member.id} ${body.exerciseId}`
  // The last answer replaces the one before, while times goes on counting across them.
  answers.set(key, { answerStatus, index, times: (answers.get(key)?.times ?? 0) + 1 })
  // The solution is told only if the request asks for it with showStatus.
  return {
    answerStatus,
    ...(String(body.showStatus) === 'true' && { answers: right.join(), parsing: say(...parsing) }),
  }
}

function ask(call: SiteCall): void {
  const { questionId, content, askTime, attachmentId } = call.body as Record<string, string>
  const { questions } = guideOf(call)
  const known = questions.find(({ id }) => id === questionId)
  // Asking a known question again raises its count. Anything else becomes a new question with a
  // count of 1; its time is cut to whole seconds, so 12.7 becomes 12, and is 0 if it is no number.
  if (known) known.num++
  else
    questions.push({
      id: makeId('barrageOwn', questions.length),
      attachmentId,
      askTime: Math.floor(Number(askTime) || 0),
      content: decodeURIComponent(content),
      num: 1,
    })
}

/**
 * In the list of a member's own exercises, answerStatus -1 stands until an answer is stored, whose
 * fields then replace it. Segments last a minute each: the second runs from 60 to 119.
 */
export default {
  'GET api/v1/course-study/exercise/list': exercisesOf,
  'GET api/v1/course-study/exercise/mine': (call) =>
    exercisesOf(call).map(({ id, ...exercise }) => ({
      ...exercise,
      id,
      answerStatus: -1,
      ...guideOf(call).answers.get(`${call.member.id} ${id}`),
    })),
  'GET api/v1/course-study/exercise/question/:id': (call) => question(call, false),
  'GET api/v1/course-study/exercise/preview/:id': (call) => question(call, true),
  'POST api/v1/course-study/exercise/answer': answer,
  'GET api/v1/course-study/segment/list': (call) =>
    SEGMENTS.slice(0, sectionOf(call, call.query.sectionId).segmentCount ?? 0).map(({ name, content }, n) => ({
      id: `${call.query.sectionId}3${n}`,
      name: say(...name),
      content: content && say(...content),
      timeStart: n * 60,
      timeEnd: n * 60 + 59,
    })),
  'GET api/v1/course-study/barrage-question': (call) => {
    const { attachmentId, beginTime, endTime } = call.query
    // Both ends belong to the range: from 4 to 11 finds the questions at 4 and at 11. Without a
    // begin or end time nothing matches.
    return guideOf(call).questions.filter(
      (item) =>
        item.attachmentId === attachmentId && item.askTime >= Number(beginTime) && item.askTime <= Number(endTime),
    )
  },
  'POST api/v1/course-study/barrage-question': ask,
} satisfies SiteAnswers
