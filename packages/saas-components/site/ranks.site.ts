/*
 * Answers two rankings and a lookup of followed topics from the company's data. The rankings
 * derive their totals from an entry's position, while the lookup turns comma-separated ids into
 * one row per follow found.
 */
import { atHour } from '~/local/site/clock'
import { followsOf } from '~/packages/center-components/site/follows'
import { page, type SiteAnswers, type SiteCall } from '~/local/site/types'

const all = Object.values
/** Rankings are counted at night. */
const counted = <Answer extends object>(answer: Answer) => ({ ...answer, updateTime: atHour(0, 0) })

/**
 * Totals fall by a fixed step and stay positive for eight topics (320 - 7 * 41 = 33) and six
 * questions (86 - 5 * 17 = 1).
 */
export default {
  'GET api/v1/aggregation/rank/topic/watch/:range': ({ company, query }) =>
    counted(
      page(
        all(company.topics).map(({ id, name, cover }, n) => ({ id, name, coverPath: cover, dataTotal: 320 - n * 41 })),
        query,
      ),
    ),
  'GET api/v1/aggregation/rank/question/browse/:range': ({ company, query }) =>
    counted(
      page(
        all(company.questions).map(({ id, name }, n) => ({ id, title: name, dataTotal: 86 - n * 17 })),
        query,
      ),
    ),
  'GET api/v1/mix-biz/attention/is-attention-by-topics': (call: SiteCall) =>
    String(call.query.ids ?? '')
      .split(',')
      .flatMap((businessId) => followsOf(call, businessId).map((id) => ({ businessId, id }))),
} satisfies SiteAnswers
