/*
 * Checks how papers kept on the phone reach the server: once, with their answers, and only for the
 * member who wrote them. A test writes notes through the real answer book into localStorage, sets
 * what the mocked service says, then calls `settle`, `settleExam` or `sendWaitingHandIns` and
 * looks at what was sent and what the phone still holds. The clock, the signed-in member and the
 * attempt on the screen are shared state that decides the outcome, so they are set before the call
 * that depends on them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { RequestFailure } from '@/common/request/failure'
import { root } from '@/common/root'
import { getExamAttempts, getExamBasicAction, REASON, type Reason, submitAnswers } from './exam.api'
import type { ServerQuestion } from './exam.types'
import { attend, leaveAlone, sendWaitingHandIns, settle, settleExam } from './handIns'
import { attemptsOnPhone, openAnswerBook } from './paper/answerCache'
import { readQuestions } from './paper/readPaper'

// Only the three calls that handing in makes are replaced; `REASON` must stay real, because
// `handIns` compares with its values.
vi.mock('./exam.api', async (original) => ({
  ...(await original<object>()),
  submitAnswers: vi.fn(),
  getExamAttempts: vi.fn(),
  getExamBasicAction: vi.fn(),
}))

/**
 * Notes belong to the member who is signed in while they are written, so changing this changes
 * which papers are found.
 */
const signIn = (id: string) => void (root.global.currentUser = { id } as never)
/**
 * Counts as refused: the server has heard the paper and said no, so it isn't sent again. `lost`
 * below leaves that open, and the paper stays to be sent.
 */
const refusal = new RequestFailure(422, { errorCode: 30149 }, 'refused')
const lost = new RequestFailure(0, {}, 'no network')

/** Answers one question, as on the exam's page; with a reason the paper is final. */
function answer(examRecordId: string, text: string, endTime: number, examId = 'e1', reason?: Reason): void {
  const questions = readQuestions([{ id: 'q', type: 5, score: 100, content: '' } satisfies ServerQuestion])
  // The book is opened on these very question objects, so the text set on them afterwards is what
  // `save` writes.
  const book = openAnswerBook({ examRecordId, examId, endTime }, questions)
  questions[0]!.answerRecord.answer = text
  book.save(reason)
}
/**
 * Saved with a reason, the paper is due at once; one that merely ran out is left for another two
 * minutes by `sendWaitingHandIns`.
 */
const isOver = (examRecordId: string, examId = 'e1') =>
  answer(examRecordId, 'mine', Date.now() - 1000, examId, REASON.timeIsOver)

beforeEach(() => {
  localStorage.clear()
  vi.clearAllMocks()
  signIn('ann')
  // The attempt on the screen is kept in the module and would outlast a test that set it.
  attend('')
  // Clearing the mocks empties their lists of calls but not the answers they were given, so the
  // usual ones are set anew.
  vi.mocked(submitAnswers).mockResolvedValue({ status: 1 })
  // Without an `examRecord` the server has no say about the end, and the one noted on the phone
  // holds.
  vi.mocked(getExamBasicAction).mockResolvedValue({ id: 'e1', name: '' })
  vi.mocked(getExamAttempts).mockResolvedValue([])
})

test('a paper whose time ran out while the app was closed goes first, with its answers, once', async () => {
  answer('r1', 'mine', Date.now() - 1000)
  answer('r2', 'still on', Date.now() + 60_000, 'e2')
  expect(await settleExam('e1')).toBe('r1')
  expect(
    vi.mocked(submitAnswers).mock.calls.map(([{ examRecordId, answers }]) => [examRecordId, answers[0]?.answer]),
  ).toEqual([['r1', 'mine']])
  // The notes were cleared with the first success, so nothing is found. The other exam has 60
  // seconds left, more than the 5 within which a paper is taken.
  expect(await settleExam('e1')).toBeUndefined()
  expect(await settleExam('e2')).toBeUndefined()
})

test("the app's start and the page that opens first find the same paper: it goes once, without what was left empty", async () => {
  // The end lies 300 seconds back, beyond the two minutes left to other devices, so the app's
  // start takes the paper too.
  answer('r1', '@answer@', Date.now() - 300_000)
  // The first call has entered its promise in `settling` before the second one looks, so both wait
  // for the same request.
  const [, settled] = await Promise.all([sendWaitingHandIns(), settleExam('e1')])
  expect(settled).toBe('r1')
  expect(vi.mocked(submitAnswers).mock.calls.map(([{ answers }]) => answers)).toEqual([[]])
})

// The phone says a second ago, the server in a minute: the server's end wins and is noted.
test('an end that was moved meanwhile holds', async () => {
  answer('r1', 'mine', Date.now() - 1000)
  vi.mocked(getExamBasicAction).mockResolvedValue({
    id: 'e1',
    name: '',
    examRecord: { id: 'r1', status: 1, endTime: Date.now() + 60_000 },
  })
  expect(await settleExam('e1')).toBeUndefined()
  expect(submitAnswers).not.toHaveBeenCalled()
})

// The reverse case: a minute left on the phone, none on the server.
test('a paper whose time was cut short while its page was left is handed in', async () => {
  answer('r1', 'mine', Date.now() + 60_000)
  vi.mocked(getExamBasicAction).mockResolvedValue({
    id: 'e1',
    name: '',
    examRecord: { id: 'r1', status: 1, endTime: Date.now() - 1000 },
  })
  expect(await settleExam('e1')).toBe('r1')
  expect(vi.mocked(submitAnswers).mock.calls.map(([{ answers }]) => answers[0]?.answer)).toEqual(['mine'])
})

// State, and how many attempts the phone keeps. Only 5 counts as ended here, and notes without a
// reason are then dropped unsent; in 1 and 4 the phone's own end is still a minute off.
test.each([
  [1, 1],
  [4, 1],
  [5, 0],
])('an attempt that the server holds in state %i', async (status, left) => {
  answer('r1', 'mine', Date.now() + 60_000)
  vi.mocked(getExamBasicAction).mockResolvedValue({ id: 'e1', name: '', examRecord: { id: 'r1', status } })
  expect(await settleExam('e1')).toBeUndefined()
  expect(attemptsOnPhone()).toHaveLength(left)
  expect(submitAnswers).not.toHaveBeenCalled()
})

test('a paper whose time is over waits 5 seconds to hear whether it goes on, no longer', async () => {
  vi.useFakeTimers()
  // Fails after the timeout it is given, or after 60 seconds if none is passed. Advancing by 5.5
  // seconds therefore shows that the question was asked with a shorter one.
  vi.mocked(getExamBasicAction).mockImplementation(
    (_, __, { timeout = 60_000 } = {}) => new Promise((_, fail) => setTimeout(() => fail(lost), timeout)),
  )
  isOver('r1')
  const taken = settle('r1')
  await vi.advanceTimersByTimeAsync(5500)
  expect(submitAnswers).toHaveBeenCalledOnce()
  expect(await taken).toEqual({ status: 1 })
  vi.useRealTimers()
})

test('a service that is overrun at the end of an exam holds no paper up', async () => {
  vi.mocked(getExamBasicAction).mockRejectedValue(new RequestFailure(503, {}, 'busy'))
  isOver('r1')
  expect(await settle('r1')).toEqual({ status: 1 })
})

// Status 0 is none of 1, 2 and 3, so the list of attempts decides. While it shows no `submitTime`
// the call fails and the notes stay; once it does, the same answer counts as success.
test('an answer that names no hand-in takes no paper, unless it had come before', async () => {
  answer('r1', 'mine', Date.now() - 1000)
  vi.mocked(submitAnswers).mockResolvedValue({ status: 0 } as never)
  vi.mocked(getExamAttempts).mockResolvedValue([{ id: 'r1' }])
  await expect(settleExam('e1')).rejects.toThrow()
  await expect(settleExam('e1')).rejects.toThrow()
  expect([vi.mocked(submitAnswers).mock.calls.length, attemptsOnPhone().length]).toEqual([2, 1])
  vi.mocked(getExamAttempts).mockResolvedValue([{ id: 'r1', submitTime: 5 }])
  expect(await settleExam('e1')).toBe('r1')
  expect(attemptsOnPhone()).toEqual([])
})

// The refusal alone would fail, but the attempt is listed with a time of hand-in.
test('a paper that is refused for having come, as its first answer got lost, is in', async () => {
  isOver('r1')
  vi.mocked(submitAnswers).mockRejectedValueOnce(refusal)
  vi.mocked(getExamAttempts).mockResolvedValue([{ id: 'r1', submitTime: 5 }])
  expect(await settle('r1')).toEqual({ status: 1 })
})

test('a service that ends attempts by itself when their time is over gets the answers all the same', async () => {
  isOver('r1')
  const attempt = { id: 'r1', status: 5 }
  vi.mocked(getExamBasicAction).mockResolvedValue({ id: 'e1', name: '', examRecord: attempt })
  // Ended, yet without these answers. Were the list asked after a lost network, the paper would
  // pass as handed in and its answers be lost; for a reason other than the member's own it isn't
  // asked.
  vi.mocked(getExamAttempts).mockResolvedValue([attempt])
  vi.mocked(submitAnswers).mockRejectedValueOnce(lost)
  await expect(settle('r1')).rejects.toBe(lost)
  expect(await settle('r1')).toEqual({ status: 1 })
  expect(submitAnswers).toHaveBeenCalledTimes(2)
})

// Handing in by the member is the case where the list is asked even though no answer was heard.
test('where only the answer to a hand-in got lost, the paper is in', async () => {
  answer('r1', 'mine', Date.now() + 60_000)
  vi.mocked(submitAnswers).mockRejectedValueOnce(lost)
  vi.mocked(getExamAttempts).mockResolvedValue([{ id: 'r1', status: 5 }])
  expect(await settle('r1', REASON.byMember)).toEqual({ status: 1 })
})

test('who goes back while the paper is on its way waits for it', async () => {
  answer('r1', 'mine', Date.now() + 60_000)
  const taken = settle('r1', REASON.byMember)
  // Finds the promise that is under way and gets its outcome, so there is no second request.
  expect(await settleExam('e1')).toBe('r1')
  await taken
  expect(submitAnswers).toHaveBeenCalledOnce()
})

// A refusal normally takes the end from the notes, so that they aren't sent again. For the
// member's own hand-in it stays, and the paper goes as overdue later.
test('who was refused because it is too early, and never came back, has handed in at the end', async () => {
  answer('r1', 'mine', Date.now() + 1000)
  vi.mocked(submitAnswers).mockRejectedValueOnce(new RequestFailure(422, { errorCode: 30150 }, 'too early'))
  await expect(settle('r1', REASON.byMember)).rejects.toThrow()
  // Without fake timers this moves only the date, so promises and timers run on as usual.
  vi.setSystemTime(Date.now() + 2000)
  expect(await settleExam('e1')).toBe('r1')
  vi.useRealTimers()
})

test('who never gets to answer changed questions again has handed in the others at the end, once', async () => {
  answer('r1', 'mine', Date.now() + 1000)
  vi.mocked(submitAnswers).mockResolvedValue({ status: 3, itemIds: [] })
  // On the screen, status 3 leaves the end in the notes, as the member can still answer again.
  attend('r1')
  await settle('r1', REASON.byMember)
  attend('')
  vi.setSystemTime(Date.now() + 2000)
  // The first round sends the paper and, as nobody has it open, takes its end away; the other two
  // find nothing due. With the member's own try that makes two.
  for (let tries = 0; tries < 3; tries++) await settleExam('e1')
  expect(submitAnswers).toHaveBeenCalledTimes(2)
  vi.useRealTimers()
})

test('where a record names no end, the one that the phone knows holds', async () => {
  answer('r1', 'mine', Date.now() - 1000)
  vi.mocked(getExamBasicAction).mockResolvedValue({ id: 'e1', name: '', examRecord: { id: 'r1', status: 1 } })
  expect(await settleExam('e1')).toBe('r1')
})

test('a late paper that the server refuses is no success, and a lost network keeps it', async () => {
  isOver('r1')
  vi.mocked(submitAnswers).mockRejectedValueOnce(lost)
  // A lost network changes nothing in the notes, so the next try still has a paper to send.
  await expect(settleExam('e1')).rejects.toBe(lost)
  vi.mocked(submitAnswers).mockRejectedValueOnce(refusal)
  await expect(settle('r1')).rejects.toBe(refusal)
  // The refusal has taken the end from the notes, and such a paper waits for ever.
  expect(await settleExam('e1')).toBeUndefined()
})

// Neither says anything about the paper itself, so they must not count as refusals: the notes stay
// as they were and the next try succeeds.
test.each([
  ['a sign-in that has run out', new RequestFailure(401, { errorCode: 10001 }, 'expired')],
  ['a service that is full', new RequestFailure(422, { errorCode: 999001 }, 'full')],
])('%s costs no paper', async (_, failure) => {
  isOver('r1')
  vi.mocked(submitAnswers).mockRejectedValueOnce(failure)
  await expect(settle('r1')).rejects.toBe(failure)
  expect(await settleExam('e1')).toBe('r1')
})

// The second member's notes are saved beside the first one's, and each sees only his own.
test('members who share a phone neither send nor wipe what the other one has answered', async () => {
  answer('r1', 'mine', Date.now() - 1000)
  signIn('ben')
  expect(await settleExam('e1')).toBeUndefined()
  answer('r2', 'his', Date.now() + 60_000)
  signIn('ann')
  expect(attemptsOnPhone().map(({ records }) => records[0]!.answer)).toEqual(['mine'])
})

test('a paper that was left half-way is sent when its time is over, not while it is on the screen', async () => {
  vi.useFakeTimers()
  answer('r1', 'mine', Date.now() + 60_000)
  attend('r1')
  await settleExam('e1')
  await vi.advanceTimersByTimeAsync(90_000)
  expect(submitAnswers).not.toHaveBeenCalled()
  // Written again because the clock has moved 90 seconds and the first end is past.
  answer('r1', 'mine', Date.now() + 60_000)
  leaveAlone('r1')
  await vi.advanceTimersByTimeAsync(60_000)
  // Another device has the first word.
  expect(submitAnswers).not.toHaveBeenCalled()
  vi.mocked(submitAnswers).mockRejectedValueOnce(lost)
  // The paper is due 180 seconds after it was left: 60 until its end and 120 for other devices. 60
  // have gone by, so the first try falls 120 seconds into this step and the next one 5 later.
  await vi.advanceTimersByTimeAsync(130_000)
  expect(submitAnswers).toHaveBeenCalledTimes(2)
  expect(attemptsOnPhone()).toEqual([])
  vi.useRealTimers()
})

test('what waits to be sent stays with its member: whoever signs in meanwhile sends nothing of it', async () => {
  isOver('r1')
  isOver('r2', 'e2')
  // Changes the member while the first request is on its way. The loop still holds both papers,
  // but the notes of the second are looked up anew and not found.
  vi.mocked(submitAnswers).mockImplementationOnce(async () => {
    signIn('ben')
    return { status: 1 }
  })
  await sendWaitingHandIns()
  expect(submitAnswers).toHaveBeenCalledOnce()
  signIn('ann')
  // At least one of the two has nothing left to send; with the count below, exactly one more paper
  // goes.
  expect([await settleExam('e1'), await settleExam('e2')]).toEqual(expect.arrayContaining([undefined]))
  expect(submitAnswers).toHaveBeenCalledTimes(2)
})

test("time that was added while the phone had no network is the member's; a paper that came from elsewhere is forgotten", async () => {
  // Sets what the server says of an attempt; `rest` is the time left in milliseconds, negative
  // when it is over.
  const record = (id: string, status: number, rest: number) =>
    vi.mocked(getExamBasicAction).mockResolvedValue({
      id: 'e1',
      name: '',
      examRecord: { id, status, endTime: Date.now() + rest },
    })
  isOver('r1')
  // Ten more minutes outweigh even a paper that was already final on the phone.
  record('r1', 1, 600_000)
  expect(await settle('r1')).toBeUndefined()
  expect(attemptsOnPhone()[0]!.endTime).toBeGreaterThan(Date.now())
  await sendWaitingHandIns()

  // Saved without a reason and long past its end, so it is looked at right away; the server holds
  // it as ended, and the notes go without being sent.
  answer('r1', 'older', Date.now() - 300_000)
  record('r1', 5, -300_000)
  await sendWaitingHandIns()
  expect([vi.mocked(submitAnswers).mock.calls, attemptsOnPhone()]).toEqual([[], []])
})

// These parse as JSON but have the wrong shape: no list, a list without usable entries, a bare
// text, and a note that stands outside a list and has no records.
test.each(['{"a":1}', '[null,{}]', '"text"', '{"examRecordId":"r1","examId":"e1","memberId":"ann","endTime":5}'])(
  'damaged notes hold nobody up: %s',
  async (text) => {
    localStorage.setItem('answer_records', text)
    expect(await settleExam('e1')).toBeUndefined()
    // Saving has to work on top of the damaged value too.
    answer('r1', 'mine', Date.now() - 1000)
    expect(await settleExam('e1')).toBe('r1')
  },
)
