import type { GetList, PageQuery, PageRecord } from '@/components/lists/EListPage/usePagedList'
import { byPage, steadyPages } from '@/components/lists/steadyList'
import { daGuanRecommendedListApi, getRecommend, getTopList, recommendPersonalApi } from '../shared/article.api'
import { getRecommendAccountInfo, getRecommendColumnInfo, getRecommendCommunity } from '../shared/community.api'
import type { Article, FeedCard, RandomCard } from '../shared/knowledge.types'

/** An order of the member's own, by an outside service. */
export const PERSONAL = 3

/** Puts cards between articles, each somewhere else. */
export function mixIn(articles: readonly FeedCard[], cards: readonly RandomCard[], random = Math.random): FeedCard[] {
  const mixed = [...articles]
  for (const card of [...cards].reverse()) mixed.splice(Math.floor(random() * articles.length), 0, card)
  return mixed
}

/** A sharer, a column and a community; whatever isn't there or fails is left out. */
async function randomCards(page: number, withCommunity: boolean): Promise<RandomCard[]> {
  const query = { page, pageSize: 1 as const }
  const asked = [
    getRecommendAccountInfo(query),
    getRecommendColumnInfo(query),
    ...(withCommunity ? [getRecommendCommunity(query)] : []),
  ]
  const cards = await Promise.all(
    asked.map((one) => one.catch((failure: unknown) => void console.warn('card', failure))),
  )
  return cards.flatMap((card) => card ?? [])
}

const isArticle = (row: FeedCard): row is Article => !row.renderType

/** The recommended articles page by page, pinned ones first, with cards on every second page. Only the articles' own pages count. */
export function recommendedPages(
  rows: () => readonly FeedCard[],
  orderType: () => number,
  withCommunity: () => boolean,
): GetList<FeedCard> {
  let pinned: Article[] = []
  const own = () => rows().filter(isArticle)
  const inOrder = steadyPages<Article>(
    byPage(async ({ page, pageSize }) => ({
      items: (await getRecommend({ page, pageSize, orderType: orderType() })) ?? [],
    })),
  )
  /** Each time the service picks others; once it has nothing new, the list has ended. */
  async function picked({ page, pageSize }: PageQuery): Promise<PageRecord<Article>> {
    const { data } = await recommendPersonalApi({ businessType: '11', sceneType: 'knowledgeOperation' })
    const ids = (data ?? []).map(({ itemid }) => itemid).join(',')
    const found = (ids && (await daGuanRecommendedListApi({ ids }))) || []
    const known = new Set(page === 1 ? [] : own().map(({ id }) => id))
    const items = found.filter(({ id }) => !known.has(id) && known.add(id))
    return { items, recordCount: page * pageSize + Number(items.length > 0) }
  }

  return async (query) => {
    const isFirst = query.page === 1
    const [answer, top, cards] = await Promise.all([
      orderType() === PERSONAL ? picked(query) : inOrder(query),
      isFirst ? getTopList().catch((failure: unknown) => void console.warn('pinned', failure)) : undefined,
      query.page % 2 ? randomCards((query.page + 1) / 2, withCommunity()) : [],
    ])
    if (isFirst) pinned = top ?? []
    const rest = (answer?.items ?? []).filter(({ id }) => !pinned.some((one) => one.id === id))
    return { ...answer, items: [...(isFirst ? pinned : []), ...mixIn(rest, cards)] }
  }
}
