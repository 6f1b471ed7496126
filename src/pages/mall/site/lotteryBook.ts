/*
 * Runs the prize draws of the mall on one shared book of lotteries, draw records and scanned
 * codes, fetched by name through `state`. `draw` checks the lottery and the turns left, picks a
 * prize weighted by stock and adds a record; `claim` later finds that record and moves its status
 * on from 0. Turns aren't stored anywhere: `turnsLeft` works them out from the records and scans.
 * A record holds the very prize object of its lottery, not a copy.
 */
import { picturePath } from '~/local/site/pictures'
import { bookPoints } from '~/local/site/points'
import { fromNow, bilingual, type Company, makeId, refuse, say, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
/**
 * Points are kind 0, so whether something was won must be tested against undefined; a truthiness
 * test would take points for no luck.
 */
const POINTS = 0
const GOODS = 1

interface SitePrize {
  id: string
  order: number
  name: string
  /** Points, goods, or nothing at all. */
  kind?: number
  integral: number
  imgPath?: string
  /** How many are still to be won. */
  left: number
}
export interface SiteLottery {
  id: string
  /** "0": of the mall, "1": of a business home. */
  moduleType: string
  name: string
  description: string
  endTime: number
  prizes: SitePrize[]
  /** How often each member may draw. */
  turns: number
}
export interface SiteDraw {
  id: string
  memberId: string
  requestId: string
  activityId: string
  prize: SitePrize
  status: number
  lotteryTime: number
  exchangeTime?: number
  name?: string
  phone?: string
  address?: string
  expressNumber?: string
}

/** Lotteries and what was drawn. Tests read and change it with `site.state('lotteries', makeLotteryBook)`. */
export function makeLotteryBook({ members }: Company) {
  // A function, so that each lottery gets prize objects of its own: `draw` lowers `left` on them,
  // and shared ones would let one lottery empty another. `left` is also the weight. The rows add
  // up to 1079, so the headphones start with a chance of 1 in 1079.
  const prizes = () =>
    (
      [
        ['50 积分', '50 points', POINTS, 50, 40],
        ['谢谢参与', 'No luck', undefined, 0, 400],
        ['保温杯', 'Flask', GOODS, 0, 6, 'flask'],
        ['10 积分', '10 points', POINTS, 10, 200],
        ['降噪耳机', 'Headphones', GOODS, 0, 1, 'headphones'],
        ['谢谢参与', 'No luck', undefined, 0, 400],
        ['咖啡券', 'Coffee voucher', GOODS, 0, 20, 'cup'],
        ['100 积分', '100 points', POINTS, 100, 12],
      ] as const
    ).map(([zh, en, kind, integral, left, picture], order): SitePrize =>
      bilingual(
        {
          id: makeId('prize', order),
          order,
          kind,
          integral,
          left,
          imgPath: picture && picturePath(picture),
        },
        { name: [zh, en] },
      ),
    )
  // The last one ended five days ago: `lotteryOf` still finds it, `runningLottery` refuses it.
  const lotteries = (
    [
      ['积分商城幸运抽奖', "The mall's lucky draw", '0', 12],
      ['质量月抽奖', 'Quality month draw', '1', 20],
      ['开学季抽奖', 'Start of term draw', '1', -5],
    ] as const
  ).map(([zh, en, moduleType, days], n): SiteLottery =>
    bilingual(
      { id: makeId('lottery', n), moduleType, endTime: fromNow(days * DAY), prizes: prizes(), turns: 3 },
      {
        name: [zh, en],
        description: [
          '<p>每人可抽奖三次，扫描活动二维码再得一次机会。奖品请在活动结束后三十天内兑换。</p>',
          '<p>You may draw three times, and once more after scanning the code of the draw. Claim prizes within thirty days of its end.</p>',
        ],
      },
    ),
  )
  // Record n goes to member n + 1, so the company needs at least six members, and the first one
  // starts with every turn unused.
  const draws = [0, 2, 3, 7, 6].map((order, n): SiteDraw => ({
    id: makeId('lottery draw', n),
    memberId: members[n + 1]!.id,
    requestId: '',
    activityId: lotteries[0]!.id,
    prize: lotteries[0]!.prizes[order]!,
    status: 0,
    lotteryTime: fromNow(-n * 3_600_000),
  }))
  /** Members and lotteries whose code they have scanned. */
  return { lotteries, draws, scanned: new Set<string>() }
}
export const lotteryBookOf = ({ state }: Pick<SiteCall, 'state'>) => state('lotteries', makeLotteryBook)

export const lotteryOf = (call: SiteCall, id: unknown): SiteLottery =>
  lotteryBookOf(call).lotteries.find((lottery) => lottery.id === id) ??
  refuse(60201, say('没有这个抽奖活动', 'There is no such draw'))
export function runningLottery(call: SiteCall, id: unknown): SiteLottery {
  const lottery = lotteryOf(call, id)
  // Checked on each call, so a lottery ends by the clock alone, with no status to update.
  if (lottery.endTime < Date.now()) refuse(60202, say('抽奖活动已结束', 'This draw is over'))
  return lottery
}
/**
 * One set serves all lotteries, so the mark needs both ids.
 */
const markOf = (call: SiteCall, { id }: SiteLottery) => `${call.member.id} ${id}`
/**
 * With 3 turns, a scanned code and 2 records this gives 3 + 1 - 2 = 2. Draws without luck count as
 * well.
 */
export const turnsLeft = (call: SiteCall, lottery: SiteLottery): number =>
  lottery.turns +
  Number(lotteryBookOf(call).scanned.has(markOf(call, lottery))) -
  lotteryBookOf(call).draws.filter(
    ({ memberId, activityId }) => memberId === call.member.id && activityId === lottery.id,
  ).length

export function takeTurn(call: SiteCall, activityId: string): void {
  const lottery = runningLottery(call, activityId)
  const { scanned } = lotteryBookOf(call)
  const mark = markOf(call, lottery)
  if (scanned.has(mark)) refuse(60203, say('您已领取过抽奖机会', 'You have had this chance already'))
  scanned.add(mark)
}

export function draw(call: SiteCall, { activityId, requestId }: { activityId: string; requestId: string }): SiteDraw {
  const { draws } = lotteryBookOf(call)
  // Sent again, because its answer got lost: nobody draws twice for one turn.
  const drawn = draws.find((one) => one.memberId === call.member.id && one.requestId === requestId)
  // Comes before the checks below, so a repeated request gets its record even if the lottery has
  // ended or the turns ran out since.
  if (drawn) return drawn
  const lottery = runningLottery(call, activityId)
  if (turnsLeft(call, lottery) < 1) refuse(60204, say('抽奖机会已用完', 'You have no turns left'))
  const all = lottery.prizes.reduce((sum, { left }) => sum + left, 0)
  if (!all) refuse(60205, say('奖品已抽完', 'All prizes have gone'))
  // `at` starts below the sum, and each prize takes its `left` off until it falls under zero. With
  // 40, 400, 6 and `at` 42, the first leaves 2 and the second -398, so the second is won. A prize
  // with 0 left can't be the one that crosses zero.
  let at = Math.random() * all
  const prize = lottery.prizes.find(({ left }) => (at -= left) < 0)!
  prize.left--
  const record: SiteDraw = {
    id: makeId('lottery draw', draws.length),
    memberId: call.member.id,
    requestId,
    activityId,
    prize,
    status: 0,
    lotteryTime: Date.now(),
  }
  // This is what uses up the turn, as `turnsLeft` counts records.
  draws.push(record)
  return record
}

/**
 * The member is part of the search: a record of somebody else is answered like one that doesn't
 * exist.
 */
export const drawOf = (call: SiteCall, id: unknown): SiteDraw =>
  lotteryBookOf(call).draws.find((record) => record.id === id && record.memberId === call.member.id) ??
  refuse(60206, say('没有这条抽奖记录', 'There is no such record'))

/**
 * 0 is not claimed yet. Goods stop at CLAIMED; points go straight to HANDED_OUT.
 */
const [CLAIMED, HANDED_OUT] = [1, 2]
/** A prize is claimed once: whoever asks again hears how it stands, and may name another address until it is sent. */
export function claim(call: SiteCall): { status: number } {
  const { id, name, phone, address } = call.body
  const record = drawOf(call, id)
  const isWaiting = record.status === CLAIMED && !record.expressNumber
  if (record.status && !isWaiting) return { status: record.status }
  if (record.prize.kind === undefined) refuse(60207, say('没有可兑换的奖品', 'There is nothing to claim'))
  if (record.prize.kind === GOODS) {
    if (!name || !phone || !address) refuse(60208, say('请填写收货地址', 'Say where it should go'))
    Object.assign(record, { name, phone, address, status: CLAIMED })
  } else {
    // Reached with status 0 only, since HANDED_OUT has returned above; so points are booked once
    // per record.
    bookPoints(call, call.member.id, {
      key: `prize ${id}`,
      score: record.prize.integral,
      reason: ['抽奖所得', 'Won in a draw'],
    })
    record.status = HANDED_OUT
  }
  record.exchangeTime = Date.now()
  return { status: record.status }
}

/**
 * The name is looked up by the record's `memberId`, not the caller's, so records of other members
 * can be shown too.
 */
export function showDraw(call: SiteCall, record: SiteDraw) {
  const { prize, memberId, activityId } = record
  const lottery = lotteryOf(call, activityId)
  return {
    id: record.id,
    isPrize: prize.kind === undefined ? 0 : 1,
    prizeType: prize.kind,
    integral: prize.integral,
    lotteryPrize: { order: prize.order },
    lotteryPrizeId: prize.id,
    lotteryPrizeName: prize.name,
    member: { fullName: call.company.members.find(({ id }) => id === memberId)?.fullName },
    status: record.status,
    source: Number(lottery.moduleType),
    sourceName: lottery.name,
    lotteryTime: record.lotteryTime,
    exchangeTime: record.exchangeTime,
    name: record.name,
    phone: record.phone,
    address: record.address,
    expressNumber: record.expressNumber,
  }
}
