/*
 * Answers the news requests of the local site from made-up records. Every request for a list or a
 * single item builds the records anew from the company through newsOf; list then filters by
 * category and cuts a page, and detail looks for one id. The home routes reuse list, so a change
 * there shows in all of them.
 */
import type { NewsRecord } from '@/common/api/news.api'
import { picturePath } from '~/local/site/pictures'
import {
  fromNow,
  bilingual,
  type Company,
  type GuestCall,
  makeId,
  open,
  page,
  refuse,
  say,
  type SiteAnswers,
} from '~/local/site/types'

const DAY = 86_400_000
/**
 * The position is the identity: makeId gets the index as its number, and the records name their
 * category by it. Insert new ones at the end. No record uses the third, so its list is empty.
 */
const CATEGORIES = [
  ['公司要闻', 'Company'],
  ['员工生活', 'Life at work'],
  ['招聘信息', 'Jobs'],
] satisfies [string, string][]
const MORE = [
  ['班组长训练班顺利结业', 'Team leaders complete their class', 0, 'diploma'],
  ['用电安全提醒', 'Electricity: stay safe', 1, 'bulb'],
  ['总装一车间连续 500 天无事故', 'Assembly Hall One: 500 days without an accident', 0, 'shield'],
  ['图书角新书上架', 'New books in the reading corner', 1, 'books'],
  ['与理工大学签订合作协议', 'An agreement with the university of technology', 0, 'campus'],
  ['羽毛球馆开放预约', 'Book the badminton hall', 1, 'stage'],
  ['研发中心搬入新大楼', 'Research moves into its new building', 0, 'city'],
  ['志愿者植树活动', 'Volunteers plant trees', 1, 'sapling'],
  ['质量月活动启动', 'The month of quality begins', 0, 'target'],
] as const

/**
 * The company's own news come first, the first of them in category 0 and the others in 1, then
 * those of MORE. The position in the joined list gives age and visitors: item 0 is one day old
 * with 640 visitors, item 2 seven days with 566.
 */
const newsOf = ({ news, organizations }: Company): (NewsRecord & { category: number })[] =>
  [
    ...Object.values(news).map(({ id, name, description, cover }, n) => ({
      id,
      title: name,
      summary: description,
      coverPath: cover,
      category: n ? 1 : 0,
    })),
    ...MORE.map(([zh, en, category, picture], n) =>
      bilingual({ id: makeId('guestNews', n), category, coverPath: picturePath(picture) }, { title: [zh, en] }),
    ),
  ].map((item, n) => ({
    source: organizations[0]!.name,
    categoryName: say(...CATEGORIES[item.category]!),
    createTime: fromNow(-(n * 3 + 1) * DAY),
    visitors: 640 - n * 37,
    ...item,
    title: item.title,
    content: say(
      `<p>${item.title}。感谢每一位同事的参与和支持，更多详情请关注学堂公告。</p><h5>联系我们</h5><p>有想法？<s>写邮件</s> 在学堂社区留言就好。</p>`,
      `<p>${item.title}. Thank you to everybody who took part; the academy's notices tell more.</p><h5>Write to us</h5><p>Ideas? <s>Send a mail</s> Leave a line in the academy's community.</p>`,
    ),
  }))

const categories = () =>
  CATEGORIES.map(([zh, en], n) => bilingual({ id: makeId('newsCategory', n) }, { name: [zh, en] }))
/**
 * Without activeId everything passes. Filtering comes before paging, so the page is cut from the
 * matches.
 */
const list = ({ company, query }: GuestCall) =>
  page(
    newsOf(company).filter(({ category }) => !query.activeId || makeId('newsCategory', category) === query.activeId),
    query,
  )
/**
 * An unknown id, or none, ends in the refusal.
 */
const detail = ({ company }: GuestCall, id?: string) =>
  newsOf(company).find((news) => news.id === id) ??
  refuse(30117, say('该新闻不存在或已被删除', 'This piece of news is gone'))

/**
 * For the two home lists, size cuts what page has already returned, so it can shorten that page
 * but not lengthen it. A size that is absent, zero or not a number becomes 10.
 */
export default {
  'GET api/v1/system/news/front/guest/categories': open(categories),
  'GET api/v1/system/news/front/guest/list': open(list),
  'GET api/v1/system/news/front/guest/detail/:id': open((call) => detail(call, call.params.id)),
  'GET api/v1/system/news-category/list': categories,
  'GET api/v1/system/home-news': open((call) => list(call).items.slice(0, Number(call.query.size) || 10)),
  'GET api/v1/system/home-news/business-home': open((call) => list(call).items.slice(0, Number(call.query.size) || 10)),
  'GET api/v1/system/home-news/home-pages': list,
  'GET api/v1/system/home-news/business-home-home-pages': list,
  'GET api/v1/system/home-news/detail': (call) => detail(call, call.query.id),
} satisfies SiteAnswers
