/*
 * Answers the calls about columns: lists of them, a single one, its articles and subscribing to
 * it. Columns come from the shared book and go out through `columnRecord`. Subscribing checks
 * ownership, a running subscription and the balance in that order before it takes coins and stores
 * the end time.
 */
import { payBookOf } from '~/local/site/payBook'
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { articleRecord, columnRecord, openArticles } from './articleRecords'
import { bookOf, type Column } from './knowledgeBook'

const root = 'api/v1/knowledge-operation'
const YEAR = 365 * 86_400_000
/** As the coins' book numbers what they were spent on. */
const SUBSCRIBED = 4

const records = (call: SiteCall, columns: Column[]) => columns.map((column) => columnRecord(call, column))
/**
 * Sorts a copy, since `sort` would reorder the book's own list.
 */
const popular = (call: SiteCall) => [...bookOf(call).columns].sort((a, b) => b.read - a.read)

export default {
  [`GET ${root}/special-column/subscribed`]: (call) =>
    records(
      call,
      bookOf(call).columns.filter(({ id }) => {
        const until = bookOf(call).subscribedUntil(call.member.id, id)
        // Type 1 asks for subscriptions that have run out, any other type for running ones. A
        // column never subscribed to is in neither list.
        return until && until > Date.now() === (call.query.type !== '1')
      }),
    ),
  [`GET ${root}/special-column/hot`]: (call) => records(call, popular(call)),
  [`GET ${root}/special-column/column-recommend/random`]: (call) => {
    // Pages count from 1, one column each; past the end the answer is null.
    const column = popular(call)[Number(call.query.page) - 1]
    return column ? columnRecord(call, column) : null
  },
  [`GET ${root}/special-column/front/:id`]: (call) => {
    const column = bookOf(call).columnOf(call.params.id!)
    column.read++
    return columnRecord(call, column)
  },
  [`GET ${root}/special-column/questions`]: (call) => {
    const articles = openArticles(call).filter(({ columnId }) => columnId === call.query.id)
    const { items, recordCount } = page(articles, call.query)
    return { items: items.map((article) => articleRecord(call, article)), recordCount }
  },
  /** A subscription lasts a year; while it runs nobody pays again. */
  [`POST ${root}/special-column/subscribe`]: (call) => {
    const { columnOf, accountOf, subscribedUntil, subscriptions } = bookOf(call)
    const column = columnOf(call.body.columnId)
    const { id } = call.member
    if (accountOf(column.accountId).memberIds.includes(id))
      refuse(700440, say('这是您自己的专栏', 'This column is your own'))
    if (subscribedUntil(id, column.id) > Date.now()) return
    const { balance, book } = payBookOf(call)
    const price = column.subscriptionPrice
    if (balance(id) < price) refuse(30907, say('余额不足，请先充值', 'Not enough coins. Please recharge first.'))
    // A free column leaves no entry among the coins but is subscribed to all the same.
    if (price) book(id, SUBSCRIBED, -price, [`订阅专栏《${column.title}》`, `Subscribed to “${column.title}”`])
    subscriptions.set(`${id} ${column.id}`, Date.now() + YEAR)
  },
} satisfies SiteAnswers
