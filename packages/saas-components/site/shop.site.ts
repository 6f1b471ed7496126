import { makeGoodsBook } from '@/pages/mall/site/goodsBook'
import { makeId, open, page, say, type GuestCall, type SiteAnswers } from '~/local/site/types'

const DAY = 86_400_000
const competitions = ({ company }: GuestCall) =>
  Object.values(company.competitions).map(({ id, name, cover }, n) => ({
    id,
    name,
    coverPath: cover,
    competitionBegin: Date.now() - (10 - n * 12) * DAY,
    competitionEnd: Date.now() + (n * 12 + 20) * DAY,
    holdName: company.organizations[0]!.name,
    scjoinMemberCount: 128 - n * 31,
    uploadCount: 46 - n * 11,
    currentStatus: n ? 1 : 2,
  }))
const works = ({ company, query }: GuestCall) =>
  Object.values(company.courses)
    .slice(0, 5)
    .map(({ name, cover }, n) => ({
      id: makeId('work', n),
      name,
      coverPath: cover,
      praiseTotal: 64 - n * 9,
      browseTotal: 480 - n * 71,
      voteNumber: 31 - n * 4,
      prizeName: n ? '' : say('一等奖', 'First prize'),
      competitionName: Object.values(company.competitions)[0]?.name,
      memberName: company.members[n]?.fullName,
    }))
    .filter(({ prizeName }) => query.filter !== '3' || prizeName)
const byIds = <Item extends { id: string }>(list: (call: GuestCall) => Item[]) =>
  open((call) =>
    list(call).filter(({ id }) =>
      String(call.query.ids ?? call.body?.ids)
        .split(',')
        .includes(id),
    ),
  )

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
      competitions(call).map(({ id }, sort) => ({ id: `c${id}`, dataId: id, dataType: 13, sort })),
      call.query,
    ),
  ),
  'GET api/v1/mix-biz/resource-pool/competition': open((call) => page(competitions(call), call.query)),
  'GET api/v1/mix-biz/resource-pool/competition/guest': open((call) => page(competitions(call), call.query)),
  'GET api/v1/mix-biz/competition/find-by-ids': byIds(competitions),
  'GET api/v1/mix-biz/competition/find-by-ids/guest': byIds(competitions),
  'GET api/v1/mix-biz/works-front/front/find': open((call) => page(works(call), call.query)),
  'GET api/v1/mix-biz/works-front/front/find/guest': open((call) => page(works(call), call.query)),
  'GET api/v1/mix-biz/works/find-by-ids': byIds(works),
} satisfies SiteAnswers
