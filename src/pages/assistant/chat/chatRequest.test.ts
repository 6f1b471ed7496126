/*
 * Checks the pure functions that turn a conversation into a request: which entries go along as
 * history, which ids a kind of chat carries, and how exam answers and marks are converted. `talk`
 * and `about` build the input, and nothing is sent.
 */
import { expect, test, vi } from 'vitest'
import type { AiChatMessage, ChatType } from '../shared/chat.types'
import { answerText, asSearch, makeRequest, questionInfoOf, type ChatSubject } from './chatRequest'

// Hands the text back unchanged, so that the expected strings show the replacements of
// `answerText` alone.
vi.mock('@/common/html/xssFilter', () => ({ xssFilter: (markup: string) => markup }))

/**
 * The content is the entry's own index, so the expected lists name positions directly.
 */
const talk = (count: number): AiChatMessage[] =>
  Array.from({ length: count }, (_, n) => ({ role: n % 2 ? 'assistant' : 'user', content: String(n) }))
const about = (chatType: number, more: Partial<ChatSubject> = {}): ChatSubject => ({
  chatType: chatType as ChatType,
  ...more,
})
const assistant = { id: '7', name: '周报' }

// Of entries 0 to 8 the last is the question, which leaves 2 to 7. With a file at 5 the window
// reaches back to 1, because files are dropped before it is cut. A lone question has no history.
test('a question takes the six entries before it along, files left out', () => {
  const list = talk(9)
  const asked = (entries: AiChatMessage[]) => makeRequest('8', entries, about(1)).history.map(({ content }) => content)
  expect(asked(list)).toEqual(['2', '3', '4', '5', '6', '7'])
  list[5] = { role: 'user', type: 'file', content: '', name: 'a.pdf' }
  expect(asked(list)).toEqual(['1', '2', '3', '4', '6', '7'])
  expect(asked(talk(1))).toEqual([])
})

// The last two rows differ in `knowledgeId` alone: without one, a chat from a course goes out as
// type 1; with '3' it stays type 2.
test.each([
  [about(5, { assistant }), { businessName: '周报', resourceId: '7', history: [] }],
  [about(6, { assistant }), { businessName: '周报', knowledgeId: '7' }],
  [about(4, { knowledgeId: '1', businessId: '2', businessName: '考试' }), { knowledgeId: '1', businessId: '2' }],
  [about(2, { fromCourseGuide: true }), { businessType: 1, knowledgeId: '' }],
  [about(2, { fromCourseGuide: true, knowledgeId: '3' }), { businessType: 2, knowledgeId: '3' }],
])('%j asks with its own ids', (subject, part) => {
  expect(makeRequest('?', talk(3), subject)).toMatchObject({ question: '?', sessionId: '', ...part })
})

// The list here is what stood before the question, so an empty one means the first.
test('only the first question of a search says so', () => {
  expect(asSearch('安全', about(11), [])).toBe('搜索一下：安全')
  expect(asSearch('安全', about(11), talk(2))).toBe('安全')
  expect(asSearch('安全', about(1), [])).toBe('安全')
})

test('exam questions go out in points, with the option that was chosen or the parts that were written', () => {
  // Marks are stored in hundredths: 250 becomes 2.5. Index 3 is question number 4.
  const question = { questionCopyId: '1', type: 1, score: 250, content: '?' }
  const questionAttrCopys = [{ name: 'B', value: '先断电' }]
  const one = { ...question, questionAttrCopys, answerRecordInfo: { answer: 'B', score: 250 } }
  expect(questionInfoOf(one, 3)).toMatchObject({
    totalScore: 2.5,
    memberScore: 2.5,
    memberAnswer: 'B.先断电',
    questionNo: 4,
  })
  // Not a single choice, so the stored text goes out with its markers unless a converter is
  // passed. The missing mark counts as 0.
  const parts = { ...question, type: 4, answerRecordInfo: { answer: '一@answer@二@or/三' } }
  expect(questionInfoOf(parts, 0).memberAnswer).toBe('一@answer@二@or/三')
  expect(questionInfoOf(parts, 0, answerText)).toMatchObject({ memberAnswer: '一 | 二/三', memberScore: 0 })
})
