/*
 * Feeds getShownAttempts one stored attempt and exams with different rules, and checks which of
 * score and status remain to be shown.
 */
import { expect, test, vi } from 'vitest'
import type { ExamInfo } from '@/contracts/exam'
import * as api from '../shared/exam.api'
import { getShownAttempts } from './exam.actions'

const FAILED = 7
// Score and status are hidden apart from each other: held-back results lose both, while an attempt
// still to be marked loses its score of 250 but keeps status 5.
test.each<[string, Partial<ExamInfo>, number, object]>([
  ['tells all', { showAnswerRule: 1 }, FAILED, { score: 250, status: FAILED }],
  ['tells no points', { showAnswerRule: -1 }, FAILED, { score: undefined, status: FAILED }],
  ['tells nothing yet', { paperViewRule: 4, scoreSendStatus: 0 }, FAILED, { score: undefined, status: undefined }],
  ['waits for its marker', { passScore: 600 }, 5, { score: undefined, status: 5 }],
])('attempts at an exam that %s', async (_, exam, status, shown) => {
  vi.spyOn(api, 'getExamAttempts').mockResolvedValue([{ id: 'a', score: 250, status }])
  vi.spyOn(api, 'getExamBasicAction').mockResolvedValue({ id: 'e', name: '', ...exam })
  expect(await getShownAttempts('e', false)).toEqual({ attempts: [{ id: 'a', ...shown }], isRunning: false })
})
