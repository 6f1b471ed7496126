/*
 * Answers the home page's requests for tasks, comments and forbidden modules.
 */
import { boardPosts } from '@/pages/ask/site/board.site'
import { makeId, open, type SiteAnswers } from '~/local/site/types'

/**
 * A missing, zero or non-numeric size falls back to 4, the whole list. The row's id comes from its
 * position, while businessId keeps the id of the course, exam, subject or survey.
 */
export default {
  'GET api/v1/aggregation/task/get-home-page-task-record': ({ company, query }) =>
    [
      { ...company.courses.safety, businessType: 101, status: 1 },
      { ...company.exams.safety, businessType: 201, status: 2 },
      { ...company.subjects.newcomer, businessType: 102, status: 1 },
      { ...company.surveys.needs, businessType: 300, status: 1 },
    ]
      .slice(0, Number(query.size) || 4)
      .map(({ id, name, businessType, status }, n) => ({
        id: makeId('home task', n),
        businessId: id,
        name,
        businessType,
        status,
      })),
  'GET api/v1/system/comment/home-front': open(boardPosts),
  'GET api/v1/system/forbidden': open(() => ({ value: '{"open":0,"modules":[]}' })),
} satisfies SiteAnswers
