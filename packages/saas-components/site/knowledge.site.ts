import { makeId, open, page, say, type GuestCall, type SiteAnswers } from '~/local/site/types'

const all = Object.values
const articles = ({ company }: GuestCall) =>
  all(company.articles).map(({ id, name, cover }, n) => {
    const sharer = company.members[n % company.members.length]!
    return {
      id,
      title: name,
      coverPath: cover,
      headPortrait: sharer.headPortraitPath,
      shareName: sharer.fullName,
      enjoyType: n % 3,
      readNum: 1280 - n * 230,
      discuss: 36 - n * 7,
    }
  })
const circles = ({ company }: GuestCall) =>
  all(company.topics).map(({ name, cover }, n) => ({
    id: makeId('circle', n),
    name: `${name}${say('交流圈', ' circle')}`,
    coverPath: cover,
    popluarNum: 940 - n * 160,
    contentNum: 64 - n * 9,
  }))
const sharers = ({ company }: GuestCall) =>
  company.members.map(({ id, fullName, headPortraitPath, organization }, n) => ({
    id,
    name: fullName,
    headPortraitPath,
    enjoyType: n % 3,
    contentNum: 42 - n * 4,
    attentionNum: 310 - n * 29,
    desc: organization.name,
  }))

/** The short lists of the homes, and all of each behind "more". */
export default {
  'GET api/v1/knowledge-operation/question/home/find-question': open((call) => page(articles(call), call.query)),
  'GET api/v1/knowledge-operation/question/home/find-question/page': open((call) => page(articles(call), call.query)),
  'GET api/v1/knowledge-operation/knowledge-circle/list': open((call) => page(circles(call), call.query)),
  'GET api/v1/knowledge-operation/knowledge-circle/more-pages': open((call) => page(circles(call), call.query)),
  'GET api/v1/knowledge-operation/knowledge-circle/more-pages-guest': open((call) => page(circles(call), call.query)),
  'GET api/v1/knowledge-operation/come-enjoy/home/find-come-enjoy': open((call) => page(sharers(call), call.query)),
  'GET api/v1/knowledge-operation/come-enjoy/home/find-come-enjoy/page': open((call) =>
    page(sharers(call), call.query),
  ),
  'POST api/v1/knowledge-operation/read': open(() => undefined),
} satisfies SiteAnswers
