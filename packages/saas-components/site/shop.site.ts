import { makeId, open, page, say, type GuestCall, type SiteAnswers } from '~/local/site/types'

const DAY = 86_400_000
const GOODS = [
  ['《精益思想》', 'A book on lean'],
  ['保温杯', 'Flask'],
  ['降噪耳机', 'Headphones'],
  ['运动手环', 'Fitness band'],
  ['帆布工具包', 'Canvas tool bag'],
  ['早餐券', 'Breakfast voucher'],
] satisfies [string, string][]
const goods = ({ company }: GuestCall) =>
  GOODS.map((name, n) => ({
    id: makeId('goods', n),
    name: say(...name),
    masterImgPath: Object.values(company.courses)[n]?.cover,
    integral: 300 + n * 260,
    saleCount: 84 - n * 12,
    stock: n % 3,
  }))
const sorted = (call: GuestCall) => {
  const key = ({ integral: 'integral', sale: 'saleCount' } as const)[String(call.query.orderBy)]
  const list = goods(call).filter(({ stock }) => !Number(call.query.inStock) || stock)
  return key ? list.sort((a, b) => (a[key] - b[key]) * (call.query.order === '1' ? 1 : -1)) : list
}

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
  'GET api/v1/mix-biz/mall/goods/front/list': open((call) => page(sorted(call), call.query)),
  'POST api/v1/mix-biz/mall/goods/find-by-ids': byIds(goods),
  'GET api/v1/system/home-content/page-v2': open((call) =>
    page(
      goods(call)
        .slice(0, 2)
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
