/*
 * Answers the calls about communities: finding them, opening one, founding one, and the articles
 * inside. Reading handlers pick communities or articles, cut out the page asked for and only then
 * build records. The community book decides who may do what: `asManager` stands at the head of the
 * calls that look after content and ends them for anybody else. An article's place in a community
 * is kept on the article, its pin on the community, so removing one touches both.
 */
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { fileOf } from '~/local/site/store'
import { articleRecord, communityRecord, openArticles } from './articleRecords'
import { communitiesOf, type Community } from './communityBook'
import { bookOf } from './knowledgeBook'

const root = 'api/v1/knowledge-operation'
const circle = `${root}/knowledge-circle`
const [MOST_READ, NEWEST, MINE] = [1, 2, 6]

const records = (call: SiteCall, list: Community[]) => {
  const { items, recordCount } = page(list, call.query)
  return { items: items.map((one) => communityRecord(call, one)), recordCount }
}
const isIn = (call: SiteCall, community: Community) =>
  communitiesOf(call).roleOf(community, call.member.id) !== undefined

function square(call: SiteCall): Community[] {
  const { type, circleName = '', topicId, topicTypeId } = call.query
  // A type id ending in 1 stands for the company's first three topics, any other for all of them.
  // Without a type id this list goes unused.
  const ofType = Object.values(call.company.topics)
    .filter((_, n) => !topicTypeId || (topicTypeId.endsWith('1') ? n < 3 : true))
    .map(({ id }) => id)
  // `filter` gives a new list, so the sorting below leaves the book's order alone. An empty name
  // matches every community.
  const found = communitiesOf(call).communities.filter(
    ({ name, topicIds }) =>
      name.toLowerCase().includes(circleName.trim().toLowerCase()) &&
      (!topicId || topicIds.includes(topicId)) &&
      (!topicTypeId || topicIds.some((id) => ofType.includes(id))),
  )
  if (Number(type) === NEWEST) return found.sort((a, b) => b.createTime - a.createTime)
  if (Number(type) === MOST_READ) return found.sort((a, b) => b.read - a.read)
  // Any other type keeps the book's order, in which newly founded communities come first.
  return Number(type) === MINE ? found.filter((one) => isIn(call, one)) : found
}

/** Pinned articles lead. */
const contentOf = (call: SiteCall, { id, pinned }: Community) =>
  openArticles(call)
    .filter(({ communityIds }) => communityIds.includes(id))
    .sort((a, b) => Number(pinned.has(b.id)) - Number(pinned.has(a.id)))

export default {
  [`GET ${circle}/square-pages`]: (call) => records(call, square(call)),
  [`GET ${circle}/my-attention`]: (call) =>
    records(
      call,
      communitiesOf(call).communities.filter((one) => isIn(call, one)),
    ),
  [`GET ${circle}/hotest`]: (call) =>
    [...communitiesOf(call).communities]
      .sort((a, b) => b.read - a.read)
      .slice(0, 9)
      .map((one) => communityRecord(call, one)),
  [`GET ${circle}/recommend-one`]: (call) => {
    // Page 1 is the first community the member isn't in. Joining one takes it out of the count, so
    // the same page then shows the next.
    const community = communitiesOf(call).communities.filter((one) => !isIn(call, one))[Number(call.query.page) - 1]
    return community ? communityRecord(call, community) : null
  },
  [`GET ${circle}/circle-detail/:id`]: (call) => {
    const community = communitiesOf(call).communityOf(call.params.id)
    // Counted before the record is built, so the member sees this visit included.
    community.read++
    return communityRecord(call, community)
  },
  [`GET ${circle}/upgrade/auth`]: (call) => {
    const { communityOf, roleOf } = communitiesOf(call)
    // An outsider gets 0, the same number as a plain member.
    return { memberType: roleOf(communityOf(call.query.knowledgeId), call.member.id) ?? 0 }
  },
  /** Whoever publishes may lead a community. */
  [`POST ${circle}/employee`]: (call) => {
    const {
      name = '',
      desc = '',
      coverId,
      coverPath = '',
      topicIds = '',
      requestId,
    } = call.body as Record<string, string>
    if (!bookOf(call).accountsOf(call.member.id).length)
      refuse(403, say('成为分享者后可以创建知识圈', 'Become a sharer first'), 403)
    const { communities, create } = communitiesOf(call)
    if (!name.trim()) refuse(700424, say('请填写知识圈名称', 'A name is missing'))
    // A community made by this very request is no clash: the repeat has to get through to
    // `create`, which hands back the one it made before.
    if (communities.some((one) => one.name === name.trim() && one.requestId !== requestId))
      refuse(700425, say('知识圈名称已被使用', 'This name is taken'))
    // An uploaded cover wins over a `coverPath` that was sent along.
    const community = create(
      call.member.id,
      {
        name: name.trim(),
        desc,
        coverPath: coverId ? fileOf(call, coverId).path : coverPath,
        topicIds: topicIds.split(',').filter(Boolean),
      },
      requestId,
    )
    return communityRecord(call, community)
  },

  [`GET ${circle}/questions/:id`]: (call) => {
    const community = communitiesOf(call).communityOf(call.params.id)
    const articles = contentOf(call, community)
    // This order overrides the pins, which then decide only between articles read equally often.
    if (call.query.type === '1') articles.sort((a, b) => b.readNum - a.readNum)
    const { items, recordCount } = page(articles, call.query)
    // The pin has to come after the spread, since it replaces the `isSetTop` that the article
    // carries itself.
    return {
      items: items.map((one) => ({ ...articleRecord(call, one), isSetTop: community.pinned.has(one.id) ? 1 : 0 })),
      recordCount,
    }
  },
  [`GET ${circle}/question/pages/student/:id`]: (call) => {
    const community = communitiesOf(call).asManager(call.params.id, call.member.id)
    const word = (call.query.questionName ?? '').trim().toLowerCase()
    const found = contentOf(call, community).filter(({ title }) => title.toLowerCase().includes(word))
    const { items, recordCount } = page(found, call.query)
    return {
      items: items.map((one) => ({
        ...articleRecord(call, one),
        questionId: one.id,
        shareSubscription: one.introduction,
        recommendStatus: community.pinned.has(one.id) ? 1 : 0,
      })),
      recordCount,
    }
  },
  [`PUT ${circle}/question/recommend/:id`]: (call) => {
    const { pinned } = communitiesOf(call).asManager(call.params.id, call.member.id)
    const { questionId, action } = call.body as Record<string, string>
    // Only 1 pins; any other action takes the pin off. Doing either twice changes nothing more.
    if (action === '1') pinned.add(questionId!)
    else pinned.delete(questionId!)
    return true
  },
  [`PUT ${circle}/upgrade/remove-question/:row`]: (call) => {
    // The community is named in the body; `:row` is the article's id.
    const { id, pinned } = communitiesOf(call).asManager(call.body.knowledgeId, call.member.id)
    const article = bookOf(call).articleOf(call.params.row!)
    article.communityIds = article.communityIds.filter((one) => one !== id)
    // Without this the article would lead the list again at once if somebody shared it here later.
    pinned.delete(article.id)
  },
} satisfies SiteAnswers
