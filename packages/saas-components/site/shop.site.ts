/*
 * Answers the two home-content requests: one with the first two goods of the book held in the
 * call's state, the other with the company's competitions. Sort is the position before paging.
 */
import { makeGoodsBook } from '@/pages/mall/site/goodsBook'
import { open, page, type SiteAnswers } from '~/local/site/types'

export default {
  'GET api/v1/system/home-content/page-v2': open((call) =>
    page(
      call
        .state('mall goods', makeGoodsBook)
        .goods.slice(0, 2)
        .map(({ id }, sort) => ({ id: `c${id}`, dataId: id, dataType: 0, sort })),
      call.query,
    ),
  ),
  'GET api/v1/system/home-content/page': open((call) =>
    page(
      Object.values(call.company.competitions).map(({ id }, sort) => ({
        id: `c${id}`,
        dataId: id,
        dataType: 13,
        sort,
      })),
      call.query,
    ),
  ),
} satisfies SiteAnswers
