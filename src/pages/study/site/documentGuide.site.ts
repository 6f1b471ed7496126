/*
 * Answers the requests with which a study page finds the guide of one course's video, the project
 * behind it, its tutor and suggested questions. The coach is made once per backend and kept under
 * the `coach` state, so the handlers agree on its ids. Control runs in a chain: the attachment of
 * the video leads to the guide id, and that id, sent back as `subBusinessId`, leads to the project
 * id. Setting `isThere` to false empties the first step and the tutor's `knowledgeId`.
 */
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { bilingual, type Company, makeId, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

/**
 * The order matters: pairs are spread into `say`, Chinese first.
 */
type Words = readonly [zh: string, en: string]
interface Part {
  name: Words
  text?: Words
  /**
   * Second of the video at which the part starts. Nested parts leave it out and then get no time
   * range of their own.
   */
  from?: number
  parts?: Part[]
}

/** What the coach has made of the video of `machine`, 200 seconds long. */
const PARTS: Part[] = [
  {
    name: ['开机前检查', 'Before You Switch On'],
    from: 0,
    text: [
      '<p>先看<b>油位、气压和防护门</b>，再合总电源。</p><ul><li>油位在刻度线之间</li><li>气压 0.5–0.6 MPa</li><li>防护门能关紧</li></ul>',
      '<p>Look at <b>oil, air and the door</b> before you switch on.</p><ul><li>Oil between the two marks</li><li>Air at 0.5–0.6 MPa</li><li>The door closes firmly</li></ul>',
    ],
    parts: [
      {
        name: ['急停按钮', 'The Emergency Stop'],
        text: [
          '<p>每班试一次：按下后所有轴立即停止，旋转复位。</p>',
          '<p>Try it once a shift: every axis stops at once. Turn the button to release it.</p>',
        ],
      },
    ],
  },
  {
    name: ['回参考点', 'Going Home'],
    from: 12,
    text: [
      '<p>先回 Z 轴，再回 X 轴，避免刀具碰到工件。</p>',
      '<p>Z first, then X: the tool stays clear of the part.</p>',
    ],
  },
  {
    name: ['装夹与对刀', 'Clamping and Tool Setting'],
    from: 80,
    text: [
      '<p>工件夹紧后轻敲不应松动。对刀时手轮倍率调到最小。</p>',
      "<p>A clamped part doesn't move when you tap it. Set the hand wheel to its smallest step.</p>",
    ],
    parts: [
      {
        name: ['试切法', 'Trial Cuts'],
        text: [
          '<p>切一刀、量一次、输入偏置，三步做完再换刀。</p>',
          '<p>Cut, measure, enter the offset. Change the tool only then.</p>',
        ],
      },
      {
        name: ['常见错误', 'Common Mistakes'],
        text: [
          '<p>把直径当成半径输入，是对刀时最常见的错误。</p>',
          '<p>The most common one: entering the diameter as a radius.</p>',
        ],
      },
    ],
  },
  {
    name: ['首件测量', 'Measuring the First Part'],
    from: 150,
    text: [
      '<p>首件合格并签字后，才能开始批量加工。</p>',
      '<p>Production starts when the first part has passed and is signed off.</p>',
    ],
  },
]
const LENGTH = 200

/** The coach of the company; tests take it away. */
export function makeCoach(company: Company) {
  const [guideId, projectId] = [makeId('documentGuide', 0), makeId('coachProject', 0)]
  const texts = new Map<string, Words | undefined>()
  // Flattens the tree depth first, so a node stands directly before its children, which point back
  // to it by `parentId`. Top parts have level 1 and an empty `parentId`; `order` counts from 0
  // among siblings only.
  const toNodes = (parts: Part[], levelType: number, parentId = ''): object[] =>
    parts.flatMap(({ name, text, from, parts: own = [] }, order) => {
      // The size of `texts` is the running number, so the text has to be entered before the
      // children are visited, or ids would repeat. A part without text is entered too, as
      // undefined. The emergency stop gets 1 and going home gets 2.
      const id = makeId('coachNode', texts.size)
      texts.set(id, text)
      // A part ends where its next sibling starts, and the last one at `LENGTH`: going home covers
      // 12 to 80, the first part's measuring 150 to 200. The test is for undefined because 0 is a
      // valid start.
      const covers = from === undefined ? {} : { newBeginTime: from, newEndTime: parts[order + 1]?.from ?? LENGTH }
      return [bilingual({ id, parentId, levelType, order, ...covers }, { name }), ...toNodes(own, levelType, id)]
    })
  return { isThere: true, courseId: company.courses.machine.id, guideId, projectId, texts, nodes: toNodes(PARTS, 1) }
}
const coachOf = ({ state }: SiteCall) => state('coach', makeCoach)

const QUESTIONS: Words[] = [
  ['对刀时先移动哪根轴？', 'Which axis moves first when I set a tool?'],
  ['开机后报警气压低怎么办？', 'What if it reports low air pressure?'],
  ['首件不合格，先查什么？', 'The first part is off: what do I check?'],
  ['急停后怎样恢复加工？', 'How do I go on after an emergency stop?'],
  ['手轮倍率怎么选？', 'Which hand wheel step is right?'],
  ['什么时候要重新对刀？', 'When must I set the tool again?'],
]
const SHOWN = 3

const guides = (call: SiteCall) => {
  const { isThere, courseId, guideId } = coachOf(call)
  // Only the first section of the first chapter has a guide. The course must be in the study book,
  // since nothing here handles a missing one.
  const [video] = call.state('study', makeStudyBook).courses.find(({ id }) => id === courseId)!
    .courseChapters[0]!.courseChapterSections
  return isThere && call.query.attachmentIds === video!.attachmentId ? [{ id: guideId }] : []
}

/**
 * Route keys are fixed when the module loads, before there is a company to ask, so the id is made
 * here directly.
 */
const machine = makeId('catalogue 10', 4)

export default {
  'GET api/v1/course-study/document-guide/list': guides,
  'GET api/v1/exam/coach-project/front/project-list': (call) =>
    call.query.subBusinessId === coachOf(call).guideId ? [{ id: coachOf(call).projectId }] : [],
  // The tutor of this course comes with its guide.
  [`GET api/v1/course-study/course-info/front/ai/${machine}`]: (call: SiteCall) => ({
    knowledgeId: coachOf(call).isThere ? makeId('knowledgeBase', 0) : '',
  }),
  'GET api/v1/course-study/knowledge/recommend-question': (call) => {
    const turns = call.state('recommended', () => ({ next: 0 }))
    // Only a refresh moves on, and the place is kept between calls. With six questions, `next` at
    // 0 shows 0, 1, 2, at 3 shows 3, 4, 5, and at 6 the remainder leads back to 0, 1, 2.
    if (call.query.isRefresh === 'true') turns.next += SHOWN
    return Array.from({ length: SHOWN }, (_, n) => (turns.next + n) % QUESTIONS.length).map((n) => ({
      id: makeId('guideTip', n),
      content: say(...QUESTIONS[n]!),
    }))
  },
} satisfies SiteAnswers
