/*
 * Runs handelExam at a fixed time over a table of exams and checks which main and second action
 * and which message each one gets. Every row changes only what it names in an exam that is open
 * from 0 to 2000 and allows two attempts.
 */
import { expect, test } from 'vitest'
import type { ExamInfo } from '@/contracts/exam'
import { handelExam } from './examState'

const NOW = 1000
const exam = (more: Partial<ExamInfo>): ExamInfo => ({
  id: '1',
  name: '',
  startTime: 0,
  endTime: 2000,
  allowExamTimes: 2,
  ...more,
})
/**
 * Ended at 500, before NOW, so this record counts as a finished attempt and not as a running one.
 */
const done = { id: 'r', status: 6, endTime: 500 }

// The order of the checks in handelExam matters here. With examTimes 2 of 2 and a running record
// the answer is still "continue", because running is asked first; with a finished record but no
// examTimes it is "retake", because 0 is below 2.
test.each<[string, Partial<ExamInfo>, object]>([
  ['never taken', {}, { main: 'start' }],
  ['before its time', { startTime: 1500 }, { showStartTime: true, main: undefined }],
  ['before its next period', { startTime: 1500, examRecord: done }, { showStartTime: true, main: 'records' }],
  ['sign-up needed, as its form tells', { needFillOutInfo: true }, { main: 'signUp' }],
  ['sign-up not approved yet', { needSignUp: true, signUp: { id: 's', status: 0 } }, { main: 'cancelSignUp' }],
  ['left half-way', { examTimes: 1, examRecord: { id: 'r', endTime: 1500 } }, { main: 'continue' }],
  ['left half-way, without an end', { examTimes: 2, examRecord: { id: 'r', status: 4 } }, { main: 'continue' }],
  ['an attempt left', { examTimes: 1, examRecord: done }, { main: 'retake', second: 'records' }],
  ['taken, by a service that counts no attempts', { examRecord: done }, { main: 'retake', second: 'records' }],
  [
    'not marked yet',
    { examTimes: 1, passScore: 60, examRecord: { ...done, status: 5 } },
    { main: 'records', second: 'retake' },
  ],
  ['no attempt left', { examTimes: 2, examRecord: done }, { main: 'records' }],
  ['over, never taken', { endTime: 900 }, { main: undefined, message: 'mrl.103771' }],
  [
    'over, never admitted',
    { endTime: 900, needSignUp: true, signUp: { id: 's', status: 0 } },
    { main: undefined, message: 'mrl.103771' },
  ],
  [
    'scores held back',
    { examTimes: 2, examRecord: done, paperViewRule: 4, scoreSendStatus: 0 },
    { main: undefined, message: 'mrl.1074259' },
  ],
  ['papers stay closed', { examTimes: 2, examRecord: done, paperViewRule: -1 }, { main: undefined }],
])('an exam %s', (_, more, state) => expect(handelExam(exam(more), NOW)).toMatchObject(state))
