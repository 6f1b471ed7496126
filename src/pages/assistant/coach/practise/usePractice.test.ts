/*
 * Checks a pass through a practice from its first batch to its last question. The first test joins
 * the real `fetchBatch` to a mocked service and follows the loading through a failure, a repeat
 * and a new pass. The second puts in a fetch of its own whose count is too high.
 */
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import type { CoachPracticeRecord } from '../coach.types'
import type { Batch } from './batches'
import { usePractice } from './usePractice'

/**
 * `vi.mock` is lifted above the imports, so what its factory returns has to be lifted with it.
 */
const api = vi.hoisted(() => ({ getRecordInfo: vi.fn(), getExamQuestion: vi.fn() }))
vi.mock('../coach.api', () => api)
const { fetchBatch } = await import('./batches')

/**
 * A timer fires after the promise callbacks that are already queued, so a mocked request has been
 * taken in by then.
 */
const settled = () => new Promise((done) => setTimeout(done))
function start(fetch: (record?: CoachPracticeRecord) => Promise<Batch>) {
  return effectScope().run(() => usePractice(fetch))!
}
async function goTo(practice: ReturnType<typeof usePractice>, index: number): Promise<void> {
  // Without the second condition a failed batch would loop here forever, since `next` stands still
  // when there is no question.
  while (practice.questionIndex.value < index && practice.question.value) {
    practice.next()
    await settled()
  }
}

test('23 questions come as 10, 10 and 3; a lost batch is asked for again whole; a new pass drops the old one', async () => {
  const numbers = Array.from({ length: 23 }, (_, n) => n)
  api.getRecordInfo.mockResolvedValue({ recordId: '7', unansweredQuestionNum: 23, unansweredQuestionSequence: numbers })
  api.getExamQuestion.mockImplementation(async ({ questionSequences }: { questionSequences: string }) =>
    questionSequences.split(',').map((id) => ({ id, type: 1, content: '', attrs: [] })),
  )
  const practice = start((record) => fetchBatch({ projectId: '1', type: '1' }, record))
  await settled()
  await goTo(practice, 9)
  expect([practice.questions.value.length, practice.recordCount.value]).toEqual([10, 23])

  // Only the second batch fails, the one asked for on the way from index 9 to 10.
  api.getExamQuestion.mockRejectedValueOnce({ status: 500, body: {} })
  await goTo(practice, 10)
  expect([practice.questionIndex.value, practice.question.value, practice.face.value]).toEqual([
    10,
    undefined,
    'loadError',
  ])
  practice.next()
  expect(practice.questionIndex.value).toBe(10)
  await practice.load()
  expect(practice.question.value?.id).toBe('10')
  await goTo(practice, 22)
  expect([practice.isLast.value, practice.questions.value.map(({ id }) => Number(id))]).toEqual([true, numbers])
  // The failed request counts too: 10, the lost 10, the same 10 again, then 3.
  expect(api.getExamQuestion.mock.calls.map(([{ questionSequences }]) => questionSequences.split(',').length)).toEqual([
    10, 10, 10, 3,
  ])

  api.getRecordInfo.mockResolvedValue({ recordId: '8', unansweredQuestionNum: 2, unansweredQuestionSequence: [4, 5] })
  practice.startAnew()
  await settled()
  expect(api.getRecordInfo).toHaveBeenLastCalledWith({ projectId: '1', type: '1', recordId: undefined })
  expect([practice.recordCount.value, practice.noAnswerNum.value, practice.question.value?.id]).toEqual([2, 2, '4'])
})

test('a service that counts more than it has leaves nobody waiting', async () => {
  // Both calls bring the same question, so the second adds nothing: the count drops from 3 to 1
  // and the index goes back to 0.
  const fetch = vi.fn(async () => ({
    record: { recordId: '7', unansweredQuestionNum: 3, unansweredQuestionSequence: [] },
    questions: [{ id: '1', type: 1, content: '', attrs: [] }],
  }))
  const practice = start(fetch)
  await settled()
  practice.next()
  await settled()
  expect([practice.question.value?.id, practice.isLast.value, fetch.mock.calls.length]).toEqual(['1', true, 2])
})
