/*
 * Answers the knowledge-operation requests for articles, circles and sharers with records built
 * from the lists that the call yields. A handler turns the entries into records first and then
 * lets page cut them by the query, so a short list and its longer form share one function and
 * differ only in what the query asks for.
 */
import {
  articleRecord,
  communityRecord,
  openAccounts,
  openArticles,
  sharerRecord,
} from '@/pages/knowledge-operation/site/articleRecords'
import { communitiesOf } from '@/pages/knowledge-operation/site/communityBook'
import { open, page, type GuestCall, type SiteAnswers } from '~/local/site/types'

const articles = open((call: GuestCall) =>
  page(
    openArticles(call).map((article) => articleRecord(call, article)),
    call.query,
  ),
)
/**
 * Left without open here, because the table needs both forms: bare for more-pages, wrapped for
 * list and more-pages-guest.
 */
const circles = (call: GuestCall) =>
  page(
    communitiesOf(call).communities.map((community) => communityRecord(call, community)),
    call.query,
  )
const sharers = open((call: GuestCall) =>
  page(
    openAccounts(call).map((account) => sharerRecord(call, account)),
    call.query,
  ),
)

/** The short lists of the homes, and all of each behind "more". */
export default {
  'GET api/v1/knowledge-operation/question/home/find-question': articles,
  'GET api/v1/knowledge-operation/question/home/find-question/page': articles,
  'GET api/v1/knowledge-operation/knowledge-circle/list': open(circles),
  'GET api/v1/knowledge-operation/knowledge-circle/more-pages': circles,
  'GET api/v1/knowledge-operation/knowledge-circle/more-pages-guest': open(circles),
  'GET api/v1/knowledge-operation/come-enjoy/home/find-come-enjoy': sharers,
  'GET api/v1/knowledge-operation/come-enjoy/home/find-come-enjoy/page': sharers,
} satisfies SiteAnswers
