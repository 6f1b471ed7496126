/*
 * Plays the message service: each member has a box of notices and mentions, filled when it is
 * first asked for and changed by the calls that read or delete. Lists, badge numbers and details
 * all draw on that same box, so a step taken through one answer shows in the others. Tests reach
 * the boxes through the same state name and can look into them or make further messages. Both
 * kinds share the answers for listing, reading and deleting; those for a whole box and for details
 * exist for notices alone.
 */
import type { MessageRecord } from '../messages.api'
import { isNewcomer } from '~/local/site/histories'
import {
  fromNow,
  bilingual,
  type Company,
  makeId,
  type Member,
  page,
  refuse,
  say,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'

const HOUR = 3_600_000
/**
 * Chinese first, then English; the pairs handed to bilingual() below keep this order.
 */
type Text = readonly [zh: string, en: string]

/** The messages of everybody; tests read and write them with `site.state('messages', makeMessages)`. */
export function makeMessages(company: Company) {
  // By member id, so that what one member reads or deletes leaves the boxes of others alone.
  const boxes = new Map<string, { notices: MessageRecord[]; mentions: MessageRecord[] }>()
  // Counts on over all boxes, so ids never repeat, but they depend on the order in which boxes are
  // first asked for.
  let count = 0
  // hours is the age of the message; 0 means this very moment. What more holds is spread last and
  // so wins over the fields before it, such as the undefined link.
  function message(
    hours: number,
    readStatus: number,
    businessType: number,
    businessId: string,
    subject: Text,
    text: Text,
    more: Partial<MessageRecord> = {},
  ): MessageRecord {
    // The whole text goes out with its tags escaped, unlike the summary, so that the page has to
    // decode it as prepareBody does.
    const body = (part: string) => `&lt;p&gt;${part}&lt;/p&gt;`
    return bilingual(
      {
        id: makeId('message record', count++),
        readStatus,
        createTime: hours ? fromNow(-hours * HOUR) : Date.now(),
        businessType,
        businessId,
        link: undefined,
        ...more,
      },
      {
        subject,
        textContent: [`<p>${text[0]}</p>`, `<p>${text[1]}</p>`],
        content: [body(text[0]), body(text[1])],
      },
    ) as MessageRecord
  }

  // Ids come from the company's own things, so a tap on a message finds a real page behind it.
  function fill({ fullName }: Member) {
    const { courses, exams, classes, surveys, liveClasses, knowledge, questions, articles, subjects, members } = company
    const asker = members[5]!
    // For a message about one thing: its id becomes the businessId, and type tells what the id
    // belongs to.
    const about = (
      thing: { id: string; name: string },
      hours: number,
      readStatus: number,
      type: number,
      subject: Text,
      zh: string,
      en: string,
    ) => message(hours, readStatus, type, thing.id, subject, [zh, en])
    // Newest first, by growing hours. The first three are unread, and the browser test counts on
    // that as well as on there being ten. Type 11 leads to the to-dos without an id, 27 goes by
    // its link, and 8 leads nowhere, so each of these ways can be tried.
    const notices = [
      about(
        courses.safety,
        1,
        0,
        0,
        ['有一门新的必修课', 'A new required course'],
        '<b>车间安全生产必修课</b> 已加入您的学习计划，请按时完成。',
        '<b>Safety on the Shop Floor</b> is now part of your plan. Please finish it in time.',
      ),
      about(
        exams.safety,
        5,
        0,
        2,
        ['考试提醒', 'An exam is coming up'],
        '安全生产知识考试已开放，共三次机会。',
        'The Safety Knowledge Exam is open. You have three tries.',
      ),
      message(
        20,
        0,
        11,
        '',
        ['您有新的待办', 'Something waits for you'],
        ['食堂满意度调查等待您参与。', 'The survey on the canteen waits for your answers.'],
      ),
      about(
        classes.foreman,
        30,
        1,
        5,
        ['培训班开班通知', 'Your class begins'],
        '第二期班组长训练班已经开班，请带好工牌。',
        'Team Leader Class, Second Round has begun. Please bring your badge.',
      ),
      about(
        surveys.needs,
        52,
        1,
        4,
        ['下半年您想学什么？', 'What would you like to learn?'],
        '花两分钟填写培训需求调研。',
        'Two minutes for our survey on training.',
      ),
      about(
        liveClasses.excel,
        75,
        1,
        3,
        ['直播预告', 'A live class is coming'],
        '直播课堂：报表提速，三天后开播。',
        'Faster Reports, in three days.',
      ),
      message(
        98,
        1,
        27,
        '',
        ['食堂菜单已更新', "This week's menu"],
        ['本周菜单请见公司网站。', "You find it on the company's site."],
        { link: 'https://example.com/canteen' },
      ),
      message(
        120,
        1,
        8,
        makeId('system', 0),
        ['系统维护完成', 'Maintenance is done'],
        ['学堂已恢复正常，感谢您的耐心。', 'The academy is back. Thank you for your patience.'],
      ),
      about(
        subjects.newcomer,
        200,
        1,
        1,
        ['专题更新', 'A subject has grown'],
        '新员工成长地图有了新的内容。',
        "There is more to learn in A Newcomer's First Ninety Days.",
      ),
      about(
        knowledge.manual,
        260,
        1,
        6,
        ['知识更新', 'A document was updated'],
        '您收藏的装配作业指导书有新版本。',
        'There is a new version of the Assembly Work Instructions that you collected.',
      ),
    ]
    // Each mention comes from the same colleague and opens with the name of the box's owner.
    const mention = (
      thing: { id: string; name: string },
      hours: number,
      readStatus: number,
      type: number,
      zh: string,
      en: string,
    ) =>
      message(
        hours,
        readStatus,
        type,
        thing.id,
        [`${asker.fullName}提到了您`, `${asker.fullName} mentioned you`],
        [`@${fullName} ${zh}`, `@${fullName} ${en}`],
      )
    return {
      notices,
      mentions: [
        mention(questions.torque, 3, 0, 7, '这台扳手是您校准的吗？', 'did you calibrate this wrench?'),
        mention(articles.line, 60, 1, 10, '文中的照片来自您的产线。', 'the picture shows your line.'),
      ],
    }
  }
  function boxOf(member: Member) {
    // Newcomers start with an empty box, which lets the empty lists be seen.
    const box = boxes.get(member.id) ?? (isNewcomer(member) ? { notices: [], mentions: [] } : fill(member))
    // The box must be stored at once: the callers change the very object they get, and a fresh one
    // at each call would forget what was read or deleted.
    boxes.set(member.id, box)
    return box
  }
  return { boxOf, message }
}

type Kind = 'notices' | 'mentions'
const box = ({ state, member }: SiteCall) => state('messages', makeMessages).boxOf(member)
/**
 * Missing or empty ids are refused with 400 and do not count as all messages.
 */
const idsOf = ({ query }: SiteCall) =>
  query.ids ? query.ids.split(',') : refuse(400, say('请选择消息', 'Please choose messages'))
const countOf = (list: MessageRecord[]) => list.filter(({ readStatus }) => readStatus === 0).length
/**
 * Changes the records in place, so the badge numbers, which count readStatus 0, fall with the next
 * call.
 */
const read = (list: MessageRecord[]) => list.forEach((message) => (message.readStatus = 1))

/**
 * The answers that both kinds have in common; kind picks the list in the box.
 */
const answersOf = (kind: Kind, path: string): SiteAnswers => ({
  // A list goes out without the whole text, as only the details carry it. The text is dropped from
  // copies, so the stored messages keep theirs.
  [`GET ${path}`]: (call) =>
    page(
      box(call)[kind].map((message) => ({ ...message, content: undefined })),
      call.query,
    ),
  [`PUT ${path}`]: (call) => {
    const ids = idsOf(call)
    // Ids that are not in the box are passed over without an error.
    read(box(call)[kind].filter(({ id }) => ids.includes(id)))
  },
  [`DELETE ${path}`]: (call) => {
    const ids = idsOf(call)
    // The list is replaced and not emptied in place, so it must be reached through the box each
    // time; a list held from before would still show what was deleted.
    box(call)[kind] = box(call)[kind].filter(({ id }) => !ids.includes(id))
  },
})

/**
 * Mentions have no path for all at once, which is why the client collects their ids page by page.
 * Asking for the details of a deleted notice gives 404. The two numbers at the end count the
 * unread messages of each kind apart.
 */
export default {
  ...answersOf('notices', 'api/v1/aggregation/message-notice'),
  ...answersOf('mentions', 'api/v1/aggregation/message-at-me'),
  'PUT api/v1/aggregation/message-notice/all': (call) => read(box(call).notices),
  'DELETE api/v1/aggregation/message-notice/all': (call) => {
    box(call).notices = []
  },
  'GET api/v1/aggregation/message-notice/detail': (call) =>
    box(call).notices.find(({ id }) => id === call.query.id) ??
    refuse(404, say('消息已被删除', 'This message was deleted'), 404),
  'GET api/v1/human/message/all-message-number': (call) => ({
    innerCount: countOf(box(call).notices),
    atCount: countOf(box(call).mentions),
  }),
} satisfies SiteAnswers as SiteAnswers
