/*
 * Checks what `take` does when the phone believes the time is over but the attempt still runs: the
 * state returns to `open` and the countdown is set anew, with nothing submitted, ended or
 * reloaded. The real answer book and countdown take part; only two server calls and the page's
 * other callbacks are mocked.
 */
import { expect, test, vi } from 'vitest'
import { computed, effectScope, ref } from 'vue'
import { root } from '@/common/root'
import { getExamBasicAction, REASON, submitAnswers } from '../shared/exam.api'
import type { ExamWithPaper } from '../shared/exam.types'
import { openAnswerBook } from '../shared/paper/answerCache'
import { countAnswers } from '../shared/paper/counts'
import { readQuestions } from '../shared/paper/readPaper'
import { useCountdown } from './countdown'
import { useHandIn } from './useHandIn'

// The rest of the module stays real, so `REASON` keeps its values.
vi.mock('../shared/exam.api', async (original) => ({
  ...(await original<object>()),
  getExamBasicAction: vi.fn(),
  submitAnswers: vi.fn(),
}))

// Both rows leave ten minutes: in the first the server's end lies 600 000 ms later, in the second
// the notes' clock reads 600 000 ms less than the phone's.
test.each([
  ['time was added while the phone was not listening', 600_000, 0],
  ['the clock of the notes lies behind that of the page', 0, -600_000],
])('%s: the paper stays as it stands, and the clock goes on', async (_, added, offset) => {
  root.global.currentUser = { id: 'ann' } as never
  const examRecord = { id: 'r', endTime: Date.now() }
  const endTime = examRecord.endTime + added
  vi.mocked(getExamBasicAction).mockResolvedValue({ id: 'e', name: '', examRecord: { id: 'r', status: 1, endTime } })
  const questions = ref(readQuestions([{ id: 'q', type: 5, score: 100, content: '' }]))
  // The notes start with the old end, without the added time.
  const book = openAnswerBook({ examRecordId: 'r', examId: 'e', endTime: examRecord.endTime, offset }, questions.value)
  const exam = ref({ id: 'e', name: '', examRecord, paper: { id: 'p', questions: [] } } as ExamWithPaper)
  const counts = computed(() => countAnswers(questions.value))
  const scope = effectScope()
  const clock = scope.run(() => useCountdown(vi.fn()))!
  // `setEnd` is the real clock's `start`, so its text shows which time `take` has set.
  const page = { end: vi.fn(), stepBack: vi.fn(), reload: vi.fn(), setEnd: clock.start }
  const { take, state } = scope.run(() =>
    useHandIn({ exam, questions, counts, book: () => book, uploads: ref(0) }, page),
  )!
  await take(REASON.timeIsOver)
  expect([state.value, clock.text.value]).toEqual(['open', expect.stringMatching(/^00:/)])
  scope.stop()
  // To ask for the paper again might begin another attempt.
  for (const call of [page.reload, page.end, submitAnswers]) expect(call).not.toHaveBeenCalled()
})
