/*
 * Answers the assistant's chat, feedback, source, search and history requests from one book in the
 * site's state. A question is looked up in the company's documents, made into a text and streamed
 * in pieces; each piece is added to the stored record before it goes out, so the history holds
 * what was sent. `breakAfter` and `nextAnswer` are settings of that book which one question uses
 * up. The history shows a member only their own sessions.
 */
import { setTimeout as pause } from 'node:timers/promises'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { AiChatRequest, AiChatStreamMessage } from '../shared/chat.types'
import { makeAssistantBook, type ChatRecord, type ChatSession } from './assistantBook'
import { findThings, lookUp, writeAnswer } from './companyKnowledge'

const bookOf = ({ state }: SiteCall) => state('assistant', makeAssistantBook)

const TOO_LONG = 2000
/**
 * `[^]` takes line breaks too, and the `u` flag keeps surrogate pairs whole. 20 signs give pieces
 * of 9, 9 and 2; an empty text gives none.
 */
const piecesOf = (text: string) => text.match(/[^]{1,9}/gu) ?? []

/** At the pace at which models write. A stream that was told to break just ends. */
export async function* speak(
  call: SiteCall,
  text: string,
  about: NonNullable<AiChatStreamMessage['data']>,
  last: () => NonNullable<AiChatStreamMessage['data']>,
): AsyncGenerator<AiChatStreamMessage> {
  const book = bookOf(call)
  const pieces = piecesOf(text)
  // A generator's body waits for its first reader, so this is read and cleared then, not when
  // `chat` returns. With `??`, 0 is a setting too: the stream ends before its first piece.
  const end = book.breakAfter ?? Infinity
  book.breakAfter = undefined
  for (const [n, delta] of pieces.entries()) {
    // With 2 set, pieces 0 and 1 go out and the third is held back. Leaving here skips the closing
    // message, so nobody is told `finished` and the record stays open.
    if (n >= end) return
    await pause(book.pace)
    yield { code: 200, data: { delta, ...about } }
  }
  // `last` is called only here, so the sources arrive with the closing message and not with each
  // piece.
  yield { code: 200, data: { delta: '', finished: true, ...about, ...last() } }
}

/** An exam question: what was right, and why. */
function explain({ state }: SiteCall, { questionInfo }: AiChatRequest): string | undefined {
  // Searches the papers of all exams. Without `questionInfo`, or with an id that no paper has, the
  // result is undefined and `chat` goes on to the next way of answering.
  const question = Object.values(state('exams', makeExamBook).papers)
    .flatMap(({ questions }) => questions)
    .find(({ id }) => id === questionInfo?.questionId)
  if (!question || !questionInfo) return undefined
  // Attributes of type '0' are taken as the right answers; there may be several, or none.
  const right = (question.questionAttrCopys ?? []).filter(({ type }) => type === '0').map(({ value }) => `**${value}**`)
  // Empty parts drop out before joining, also the 0 of `right.length`, so no paragraph is left
  // blank or reads "0".
  return [
    question.content.replace(/<[^>]*>/g, ''),
    say(`您的答案：${questionInfo.memberAnswer || '未作答'}`, `Your answer: ${questionInfo.memberAnswer || 'none'}`),
    right.length && say(`正确的是${right.join('、')}。`, `Right: ${right.join(', ')}.`),
    question.parsing,
  ]
    .filter(Boolean)
    .join('\n\n')
}

/** What a member has read stays in their conversation, also when the line breaks or the phone lets the page go. */
async function* write(record: ChatRecord, answer: AsyncIterable<AiChatStreamMessage>) {
  for await (const message of answer) {
    // Added before the message is passed on, so a reader never has text that the record lacks. If
    // the reading stops early, what came so far stays and `isOpen` remains true.
    record.answer += message.data?.delta ?? ''
    if (message.data?.finished) record.isOpen = false
    yield message
  }
}

const CREATION = 5
const draft = ({ businessName, question }: AiChatRequest) =>
  say(
    `### ${businessName}\n\n根据您写的“${question}”，这是一份草稿：\n\n1. **本周完成**：${question}\n2. **遇到的问题**：请补充\n3. **下周计划**：请补充`,
    `### ${businessName}\n\nA draft from “${question}”:\n\n1. **Done**: ${question}\n2. **Open**: please add\n3. **Next**: please add`,
  )

function chat(call: SiteCall) {
  const book = bookOf(call)
  const request = call.body as AiChatRequest
  // Noted before the length is checked, so a question that is refused stands in `asked` as well.
  // 2000 signs still pass, 2001 do not.
  book.asked.push(call.body)
  if (request.question.length > TOO_LONG) refuse(88001, say('问题太长了', 'The question is too long'))
  const found = lookUp(call.company, `${request.question} ${request.businessName}`)
  // The first that yields wins: the text set beforehand, the explanation of an exam question, a
  // draft, then the documents. The sources below come from `found` whichever of them wrote the
  // text.
  const answer =
    book.nextAnswer ??
    explain(call, request) ??
    (request.businessType === CREATION ? draft(request) : writeAnswer(request.question, found))
  book.nextAnswer = undefined
  // One entry for each file, in the order of the first hit: two passages of the rules and one of
  // the PDF make two files.
  const files = [...new Map(found.passages.map(({ file }) => [file.id, file])).values()]
  const source = files.length
    ? {
        label: say(
          `来自 ${files.length} 份企业资料`,
          `From ${files.length} company document${files.length === 1 ? '' : 's'}`,
        ),
        files: files.map(({ id, filename }) => ({ attachmentId: id, name: filename })),
        pictures: found.courses.map(({ cover }) => cover),
        canOpen: true,
      }
    : undefined
  // The id must belong to the caller. Another member's id, or an unknown one, opens a new session,
  // whose id goes back in each message through `about`.
  let session = book.sessions.find(({ id, memberId }) => id === request.sessionId && memberId === call.member.id)
  if (!session) {
    session = {
      id: book.nextId('chatSession'),
      memberId: call.member.id,
      knowledgeId: request.knowledgeId,
      createTime: Date.now(),
      records: [],
    }
    book.sessions.push(session)
  }
  const { records } = session
  const { question } = request
  const before = records.at(-1)
  // Asking the same question again after an answer that broke off replaces the unfinished record.
  // One answered to the end stays, and the question then stands twice.
  if (before?.isOpen && before.question === question) records.pop()
  const record = { id: book.nextId('chat'), question, answer: '', source, passages: found.passages, isOpen: true }
  // `push` returns the new length, so the order counts from 1. With three records and the last one
  // replaced, two are left and the new one is number 3 again.
  const orderNo = records.push(record)
  const about = { sessionId: session.id, chatId: record.id, orderNo, publicDomain: !files.length }
  // `write` must get the very object that stands in `records`, for it fills it while the answer
  // runs.
  return write(
    record,
    speak(call, answer, about, () => ({ source })),
  )
}

const asRow = ({ id, records, createTime }: ChatSession) => ({ id, name: records[0]?.question, createTime })
const asked = (call: SiteCall) =>
  bookOf(call)
    .sessionsOf(call.member.id)
    .filter(({ records }) => records.length)

export default {
  'GET api/v1/ai/config': (call) => bookOf(call).isOpen,
  'GET api/v1/ai/app/config': () => ({ aiExpertStatus: 1, assistantStatus: 1, domainExpertStatus: 1 }),
  'GET api/v1/ai/app/valid': ({ query }) => ({ result: (query.apps ?? '').split(',') }),
  'GET api/v1/ai/source/config': () => [{ key: 'AIGC_CHAT_RELATION_QUESTIONS_CONFIG', isShowSource: true }],
  'POST api/v1/ai/chat': chat,
  'POST api/v1/ai/chat/extension': ({ company, body }) => {
    // The answer is searched along with the question, so a course that only the answer touches can
    // be suggested too.
    const { courses, passages } = lookUp(company, `${body.question} ${body.answer}`)
    if (!courses.length && !passages.length) return {}
    const relationQuestions = courses.map(({ name }) => say(`《${name}》主要讲什么？`, `What is “${name}” about?`))
    return {
      data: {
        keyword: String(body.question).replace(/^搜索一下：/, ''),
        relationQuestions,
        resourceTypes: '1,2,3,4,6',
      },
    }
  },
  'POST api/v1/ai/chat/like': (call) => {
    const record = bookOf(call).recordOf(call.member.id, call.body.chatId) ?? refuse(404, 'no such answer', 404)
    record.likeStatus = call.body.likeStatus
  },
  'POST api/v1/ai/chat/feedback'(call) {
    const { feedback } = bookOf(call)
    // Sent again after its answer got lost, it stands once, as it was written last.
    const known = feedback.findIndex(({ requestId }) => requestId === call.body.requestId)
    // A miss gives -1, which `splice` would take as the last entry. Starting at the length removes
    // nothing and appends.
    feedback.splice(known < 0 ? feedback.length : known, 1, call.body)
  },
  'GET api/v1/ai/chat/source-file': (call) => {
    const { attachmentId, chatId = '' } = call.query
    const passages = bookOf(call)
      .recordOf(call.member.id, chatId)
      ?.passages.filter(({ file }) => file.id === attachmentId)
    if (!passages?.length) refuse(88002, say('资料已被删除', 'This document has been deleted'))
    // One row for each passage, so two hits on page 1 of the rules list that page twice.
    return { name: passages![0]!.file.filename, chatSourceVos: passages!.map((passage) => ({ page: passage.page })) }
  },
  'POST api/v1/ai/search/resource': ({ company, body }) => findThings(company, body.keywords ?? ''),

  'GET api/v1/ai/history/list': (call) => page(asked(call).map(asRow), call.query),
  'GET api/v1/ai/history/favorite': (call) =>
    page(
      asked(call).flatMap(({ id, createTime, records }) =>
        records
          .filter(({ favorite }) => favorite)
          .map((record) => ({ id, chatId: record.id, name: record.question, createTime })),
      ),
      call.query,
    ),
  'GET api/v1/ai/history/by-knowledge': (call) =>
    page(
      asked(call).filter(({ knowledgeId }) => knowledgeId === call.query.knowledgeId),
      call.query,
    ).items.map(asRow),
  'GET api/v1/ai/history/detail': (call) => {
    const sessions = asked(call)
    // Sessions come newest first, so without `sessionId` this is the latest one.
    const session = call.query.sessionId ? sessions.find(({ id }) => id === call.query.sessionId) : sessions[0]
    // Copied first, since `reverse` works in place and would turn the stored order, on which
    // `orderNo` and the check for an unfinished record rest.
    const records = [...(session?.records ?? [])].reverse()
    // Here `source` travels as a JSON string, while the stream sends it as an object.
    return page(records, call.query).items.map(({ id, question, answer, source, likeStatus, favorite }) => ({
      id,
      question,
      answer,
      source: source && JSON.stringify(source),
      likeStatus,
      favorite,
    }))
  },
} satisfies SiteAnswers
