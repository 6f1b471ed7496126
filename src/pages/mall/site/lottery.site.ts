/*
 * Answers the lottery requests from the data in lotteryBook, keyed by method and path. The
 * handlers mostly choose and filter; turns, draws and claims are carried out by lotteryBook. Draws
 * pass through showDraw before they leave, and activities through show.
 */
import { page, type SiteAnswers, type SiteCall } from '~/local/site/types'
import {
  claim,
  draw,
  drawOf,
  lotteryBookOf,
  lotteryOf,
  runningLottery,
  showDraw,
  takeTurn,
  turnsLeft,
  type SiteLottery,
} from './lotteryBook'

const root = 'api/v1/mix-biz/lottery/front'
const WINNERS = 12

/**
 * End and current time are both read against this side's clock, as isOver expects. A prize is told
 * by whether kind is set, not by its value: kind 0 gives isPrize 1, while a missing kind gives 0.
 */
const show = (call: SiteCall, lottery: SiteLottery) => ({
  id: lottery.id,
  name: lottery.name,
  showType: 0,
  endTime: lottery.endTime,
  systemCurrentTime: Date.now(),
  drawTimes: turnsLeft(call, lottery),
  prizes: lottery.prizes.map(({ order, name, imgPath, kind }) => ({
    order,
    name,
    imgPath,
    isPrize: Number(kind !== undefined),
    prizeType: kind,
  })),
})

export default {
  [`GET ${root}/info`]: (call) => {
    const { id, moduleType } = call.query
    if (id) return show(call, runningLottery(call, id))
    // Without an id, the first lottery of the module that hasn't ended is taken; if there is none,
    // the answer is undefined.
    const running = lotteryBookOf(call).lotteries.find(
      (lottery) => lottery.moduleType === moduleType && lottery.endTime > Date.now(),
    )
    return running && show(call, running)
  },
  // Draws without a prize are dropped before the cut, so up to twelve real winners remain, taken
  // from the end of the list and turned round. The filter has made a new array, so reversing
  // leaves the stored draws in order.
  [`GET ${root}/winners`]: (call) =>
    lotteryBookOf(call)
      .draws.filter(({ activityId, prize }) => activityId === call.query.activityId && prize.kind !== undefined)
      .slice(-WINNERS)
      .reverse()
      .map((record) => {
        // Where a prize goes concerns its winner alone.
        const { id, isPrize, member, lotteryPrizeName, lotteryTime } = showDraw(call, record)
        return { id, isPrize, member, lotteryPrizeName, lotteryTime }
      }),
  [`POST ${root}/turn`]: (call) => takeTurn(call, call.body.activityId),
  [`POST ${root}/draw`]: (call) => showDraw(call, draw(call, call.body)),
  [`GET ${root}/notice/:id`]: (call) => ({ description: lotteryOf(call, call.params.id).description }),

  // Only the member's own draws are listed. Without a status, blanks are included; with one, only
  // prizes in that status remain. The text "0" counts as given, so it selects prizes still to be
  // claimed.
  [`GET ${root}/records`]: (call) =>
    page(
      lotteryBookOf(call)
        .draws.filter(
          ({ memberId, prize, status }) =>
            memberId === call.member.id &&
            (!call.query.exchangeStatus || (prize.kind !== undefined && status === Number(call.query.exchangeStatus))),
        )
        .reverse()
        .map((record) => showDraw(call, record)),
      call.query,
    ),
  [`GET ${root}/records/:id`]: (call) => showDraw(call, drawOf(call, call.params.id)),
  [`POST ${root}/exchange`]: claim,
} satisfies SiteAnswers
