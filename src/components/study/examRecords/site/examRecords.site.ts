/*
 * Answers requests for exam attempts with three made-up ones, or none for the yearly exam.
 */
import type { SiteAnswers } from '~/local/site/types'

const DAY = 86_400_000

export default {
  'GET api/v1/exam/exam-record/front/mine': ({ company, query }) => {
    // One exam of the company was never taken.
    if (query.examId === company.exams.yearly.id) return []
    // Nine, six and three days ago, so oldest first.
    return [[5400, 7], [7250, 6], [null, 5]].map(([score, status], n) => ({ id: `${query.examId}-${n + 1}`, score, status, submitTime: Date.now() - (9 - 3 * n) * DAY }))
  },
} satisfies SiteAnswers
