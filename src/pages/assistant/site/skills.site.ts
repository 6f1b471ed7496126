/*
 * Answers requests for scenes, recommended questions, writing assistants and experts from fixed
 * lists in two languages. These lists are built once at loading; what changes, the marks and the
 * materials, is kept in the assistant's book in the site's state. Marks belong to a member and an
 * expert together, materials to the expert alone, so all members see the same files. An expert's
 * materials are made at the first request, and later ones read and extend that same array.
 */
import { bilingual, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { makeAssistantBook } from './assistantBook'

type Words = readonly [zh: string, en: string]
const bookOf = ({ state }: SiteCall) => state('assistant', makeAssistantBook)

/**
 * The number becomes the id, so no two scenes may share one.
 */
const scene = (n: number, name: Words, more: object) => bilingual({ id: makeId('aiScene', n), ...more }, { name })
const SCENES = [
  scene(0, ['专家广场', 'Experts'], { code: 'DOMAIN_EXPERT' }),
  scene(1, ['创作助手', 'Writing'], { code: 'AI_ASSISTANT' }),
  scene(2, ['AI搜索', 'AI search'], { code: 'AI_SEARCH' }),
  scene(3, ['制度问答', 'Company rules'], { icon: 'rules' }),
  scene(4, ['差旅助手', 'Travel'], { icon: 'travel' }),
]
/**
 * Each known scene gets these same two; an unknown one gets an empty object without `id`.
 */
const SCENE_QUESTIONS: Words[] = [
  ['进入车间要穿戴什么？', 'What must I wear in the hall?'],
  ['上锁挂牌由谁负责？', 'Who is responsible for a lock-out?'],
]

/**
 * The tutor leaves out the first, so it recommends four of these five.
 */
const QUESTIONS: Words[] = [
  ['扭矩扳手怎么检查？', 'How do I check a torque wrench?'],
  ['质量抽检的比例是多少？', 'How many parts does quality check?'],
  ['上锁挂牌有哪些步骤？', 'What are the steps of a lock-out?'],
  ['螺栓按什么顺序紧固？', 'In which order are bolts tightened?'],
  ['发现异常时怎么停线？', 'When do I stop the line?'],
]
const SEARCHES: Words[] = [
  ['安全生产', 'Safety'],
  ['质量管理工具', 'Quality tools'],
  ['数控机床操作', 'Operating machines'],
]
/**
 * Gives a handler, not a list, so that `say` picks the words at each request rather than once at
 * loading.
 */
const named = (list: readonly Words[]) => () => list.map((words) => ({ name: say(...words) }))

const TAGS: Words[] = [
  ['办公', 'Office'],
  ['培训', 'Training'],
  ['宣传', 'News'],
]
/**
 * `tag` is a position in `TAGS`, since the tag route makes its ids from the same positions: 1 is
 * Training. Even numbers are the member's own, here 0, 2 and 4.
 */
const writer = (n: number, name: Words, tag: number, how: Words, what: Words) =>
  bilingual(
    { id: makeId('aiWriter', n), tagId: makeId('aiTag', tag), isMine: n % 2 === 0 },
    { name, usefulDescription: how, outputFormat: what },
  )
const WRITERS = [
  writer(
    0,
    ['周报小助手', 'Weekly report'],
    0,
    [
      '<p>写下本周做过的三件事，<b>不用讲究措辞</b>。</p>',
      '<p>Write down three things you did. <b>Any words will do.</b></p>',
    ],
    [
      '<ul><li>本周完成</li><li>遇到的问题</li><li>下周计划</li></ul>',
      '<ul><li>Done</li><li>Open</li><li>Next week</li></ul>',
    ],
  ),
  writer(
    1,
    ['会议纪要整理', 'Minutes'],
    0,
    ['<p>粘贴会议记录，写明参会人。</p>', '<p>Paste your notes and name who was there.</p>'],
    ['<p>结论、负责人和时间。</p>', '<p>Decisions, who does it and by when.</p>'],
  ),
  writer(
    2,
    ['课程大纲设计', 'Course outline'],
    1,
    ['<p>说明对象、时长和目标。</p>', '<p>Say for whom, how long and why.</p>'],
    ['<p>分章节的大纲，每节一个练习。</p>', '<p>Chapters with an exercise each.</p>'],
  ),
  writer(
    3,
    ['安全早会稿', 'Safety talk'],
    1,
    ['<p>写明车间和今天的风险。</p>', "<p>Name the hall and today's risk.</p>"],
    ['<p>三分钟的讲稿。</p>', '<p>A talk of three minutes.</p>'],
  ),
  writer(
    4,
    ['活动宣传文案', 'Invitation'],
    2,
    ['<p>写明时间、地点和亮点。</p>', '<p>When, where, and why to come.</p>'],
    ['<p>标题和一百字正文。</p>', '<p>A headline and a hundred words.</p>'],
  ),
]

/**
 * Avatar ids run from 1 to 6 and then start over: expert 5 has 6, expert 6 would have 1 again. An
 * `avgScore` of 0 means that nobody has given a mark yet.
 */
const expert = (n: number, name: Words, greetings: Words, avgScore: number, isMine = false) =>
  bilingual(
    { id: makeId('aiExpert', n), avgScore, isMine, avatar: { id: String((n % 6) + 1), isSelfBuild: true } },
    { name, greetings },
  )
/**
 * Only the first is the member's own, so tab 2 lists it alone and it alone starts with materials.
 */
const EXPERTS = [
  expert(
    0,
    ['装配工艺专家', 'Assembly expert'],
    ['扭矩、螺栓、返工，都可以问我。', 'Ask me about torque, bolts and rework.'],
    92,
    true,
  ),
  expert(
    1,
    ['安全生产专家', 'Safety expert'],
    ['上锁挂牌、防护用品和应急疏散。', 'Lock-out, protective gear, evacuation.'],
    88,
  ),
  expert(
    2,
    ['质量管理专家', 'Quality expert'],
    ['首件、抽检和七种工具。', 'First parts, samples and the seven tools.'],
    0,
  ),
  expert(3, ['数控加工专家', 'Machining expert'], ['对刀、回零和测量。', 'Tool setting, homing and measuring.'], 76),
]
const knownExpert = (id?: string) => EXPERTS.find((one) => one.id === id) ?? refuse(404, 'no such expert', 404)
/**
 * Case and outer blanks don't matter. An empty or absent word is part of every name, so the list
 * then stays whole.
 */
const has = ({ name }: { name: string }, word = '') => name.toLowerCase().includes(word.trim().toLowerCase())

/**
 * Materials are made once for each expert. An unknown id is refused by `knownExpert` before `set`
 * runs, so no list is stored for it.
 */
function materialsOf(call: SiteCall, id: string) {
  const { materials } = bookOf(call)
  const { pdf, rules } = call.company.files
  if (!materials.has(id))
    materials.set(
      id,
      Array.from({ length: knownExpert(id).isMine ? 25 : 0 }, (_, n) => {
        // Even numbers take the PDF, odd ones the rules. The first keeps its name, and the others
        // get their number before the first dot: a file "a.pdf" becomes "a 2.pdf" at 2.
        const { filename, size } = n % 2 ? rules : pdf
        return { id: makeId('material', n), fileName: n ? filename.replace('.', ` ${n}.`) : filename, size, status: 1 }
      }),
    )
  // The stored array itself, not a copy: adding a file relies on that.
  return materials.get(id)!
}
/**
 * Reading and giving a mark must build the key alike, or a mark would not be found again.
 */
const markKey = (call: SiteCall, id: string) => `${call.member.id} ${id}`

export default {
  'GET api/v1/ai/scene/list': ({ query }) => page(SCENES, query),
  'GET api/v1/ai/scene/question': ({ query }) =>
    SCENES.some(({ id }) => id === query.id)
      ? { id: query.id, questionList: SCENE_QUESTIONS.map((words) => say(...words)) }
      : {},
  'GET api/v1/ai/recommend/assistant': named(QUESTIONS),
  'GET api/v1/ai/recommend/search': named(SEARCHES),
  'GET api/v1/ai/recommend/tutor': () => QUESTIONS.slice(1).map((words) => ({ content: say(...words) })),

  'GET api/v1/ai/assistant/tag': () => TAGS.map((words, n) => ({ id: makeId('aiTag', n), name: say(...words) })),
  'GET api/v1/ai/assistant/list': ({ query }) =>
    page(
      WRITERS.filter(
        (one) =>
          (query.tab !== '2' || one.isMine) && (!query.tagId || one.tagId === query.tagId) && has(one, query.name),
      ),
      query,
    ),
  'POST api/v1/ai/assistant/file': ({ body }) => Boolean(body.attachmentJson),

  'GET api/v1/ai/expert/list': ({ query }) =>
    page(
      EXPERTS.filter((one) => (query.tab !== '2' || one.isMine) && has(one, query.name)),
      query,
    ),
  'GET api/v1/ai/expert/score': (call) => ({ score: bookOf(call).marks.get(markKey(call, call.query.id ?? '')) ?? 0 }),
  'POST api/v1/ai/expert/score': (call) => {
    // Looked up first, so that an unknown expert is refused before a mark is stored.
    const { avgScore } = knownExpert(call.body.id)
    // Marks come in tenths of the scale that the book keeps: 8 is stored as 80. A later mark of
    // the same member replaces it.
    const score = 10 * Number(call.body.score)
    bookOf(call).marks.set(markKey(call, call.body.id), score)
    // The new mark weighs one tenth: an average of 88 and a mark of 80 give 872 / 10, rounded to
    // 87. Without an average so far, the mark itself is the average.
    return { score, avgScore: avgScore ? Math.round((avgScore * 9 + score) / 10) : score }
  },
  'GET api/v1/ai/expert/material': (call) => page(materialsOf(call, call.query.knowledgeId ?? ''), call.query),
  'POST api/v1/ai/expert/material': (call) => {
    const { knowledgeId, attachment } = call.body as {
      knowledgeId: string
      attachment: { id: string; filename: string; size: number }
    }
    const file = { id: attachment.id, fileName: attachment.filename, size: attachment.size, status: 1 }
    // Put in front, so a new file stands on the first page of the list.
    materialsOf(call, knowledgeId).unshift(file)
    return file
  },
  'POST api/v1/ai/expert/material/analyse': (call) => {
    // The file must be among the materials of the expert named in the request; its id alone is not
    // enough.
    const file = materialsOf(call, call.body.knowledgeId).find(({ id }) => id === call.body.id)
    if (!file) refuse(404, 'no such file', 404)
    return file
  },
} satisfies SiteAnswers
