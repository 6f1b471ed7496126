/*
 * Keeps the class lotteries of the local site and turns a published one into an entry of the
 * lottery book that members draw from. `saveDraw` adds a draft or changes a stored one in place,
 * and `publish` builds the members' entry from it under the same `id`, by which wins are found
 * again. Saving what is already published publishes it once more, so both stay alike. Whether the
 * caller may do so is for the handlers to check beforehand.
 */
import { lotteryBookOf, type SiteLottery } from '@/pages/mall/site/lotteryBook'
import { fromNow, bilingual, type Company, makeId, refuse, say, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
/**
 * Blanks carry no `kind` at all, and that is how `winsOf` tells a win from a blank.
 */
const GOODS = 1
/** Places around the button that draws. */
const PLACES = 8
/**
 * What each blank has `left` after publishing: a single prize leaves 7 blanks, 21 in all.
 */
const BLANKS = 3

interface DrawPrize {
  name: string
  awardsName: string
  prizeTotalNum: number
  imgId?: string
  imgPath?: string
}
export interface SiteDrawForm {
  id: string
  requestId?: string
  memberId: string
  classId: string
  name: string
  beginTime: number
  endTime: number
  descriptionText: string
  isLotteryAgain: number
  prizes: DrawPrize[]
  isPublished: boolean
}

/** Lotteries as class teachers set them up; once published they stand among the company's lotteries. */
export const makeDraws = ({ classes, members }: Company): SiteDrawForm[] => [
  bilingual(
    {
      id: makeId('class draw', 0),
      memberId: members[2]!.id,
      classId: classes.foreman.id,
      beginTime: fromNow(2 * DAY),
      endTime: fromNow(9 * DAY),
      descriptionText: '',
      isLotteryAgain: 0,
      isPublished: false,
      prizes: [{ name: '保温杯', awardsName: '一等奖', prizeTotalNum: 3 }],
    },
    { name: ['结班抽奖', 'Our last day'] },
  ),
]
export const drawsOf = (call: Pick<SiteCall, 'state'>): SiteDrawForm[] => call.state('class draws', makeDraws)
/**
 * Counts on `refuse` not returning, as callers use the result without a check.
 */
export const drawOf = (call: SiteCall, id: unknown): SiteDrawForm =>
  drawsOf(call).find((draw) => draw.id === id) ?? refuse(60201, say('没有这个抽奖活动', 'There is no such draw'))

/** 0 not published, 1 published, 2 over. */
export const statusOf = ({ isPublished, endTime }: SiteDrawForm): number =>
  !isPublished ? 0 : endTime < Date.now() ? 2 : 1

/** Of a published lottery others count on the class and on how often they may draw. */
function checkLocks(before: SiteDrawForm, after: SiteDrawForm): void {
  // Compared strictly, so `saveDraw` has to turn `isLotteryAgain` into a number first: `'0'` would
  // differ from 0.
  if (before.classId !== after.classId || before.isLotteryAgain !== after.isLotteryAgain)
    refuse(60230, say('抽奖已发布，不能修改该内容', "The draw is published: this can't be changed any more"))
}

export function saveDraw(call: SiteCall, id?: string): { id: string; name: string } {
  const { requestId, businessId, newBusinessId, prizeListJson, name, descriptionText = '' } = call.body
  const draws = drawsOf(call)
  const known = id
    ? drawOf(call, id)
    : // What has been published meanwhile is no draft any more: a new one is meant.
      requestId &&
      draws.find((draw) => draw.requestId === requestId && draw.memberId === call.member.id && !draw.isPublished)
  const fields = {
    requestId,
    classId: newBusinessId || businessId,
    name,
    descriptionText,
    beginTime: Number(call.body.beginTime),
    endTime: Number(call.body.endTime),
    isLotteryAgain: Number(call.body.isLotteryAgain),
    prizes: JSON.parse(prizeListJson) as DrawPrize[],
  }
  // An end that has passed is accepted only if it is the one already stored, so a finished lottery
  // can still get another name. A new end has to lie ahead.
  const isOver = known && known.isPublished && known.endTime === fields.endTime
  // Asked as a negated `>` so that a missing time fails too: it becomes NaN, and no comparison
  // with NaN holds.
  if (!(fields.endTime > fields.beginTime && (isOver || fields.endTime > Date.now())))
    refuse(60231, say('抽奖时间不正确', "These times don't fit"))
  if (!fields.prizes.length || fields.prizes.some(({ prizeTotalNum }) => !(prizeTotalNum > 0)))
    refuse(60232, say('请填写奖品数量', 'How many prizes are there?'))
  if (known) {
    // Has to come before `Object.assign`, which overwrites the stored values that are compared
    // here.
    if (known.isPublished) checkLocks(known, { ...known, ...fields })
    // `fields` has the key `requestId` even when the request brought none; the last argument keeps
    // the earlier one from being wiped out.
    Object.assign(known, fields, { requestId: requestId ?? known.requestId })
    if (known.isPublished) publish(call, known)
    return known
  }
  const draw = { ...fields, id: makeId('new class draw', draws.length), memberId: call.member.id, isPublished: false }
  draws.unshift(draw)
  return draw
}

export function publish(call: SiteCall, draw: SiteDrawForm): void {
  const { lotteries, draws } = lotteryBookOf(call)
  // Counts what was drawn of the prize at this place, so publishing again doesn't refill it: of 3
  // with 1 drawn, 2 are left.
  const drawn = (order: number) => draws.filter((one) => one.activityId === draw.id && one.prize.order === order).length
  // Never less than one blank: 3 prizes get 5 of them, 10 prizes still get 1.
  const blanks = Math.max(1, PLACES - draw.prizes.length)
  const lottery: SiteLottery = {
    id: draw.id,
    moduleType: '2',
    name: draw.name,
    description: `<p>${draw.descriptionText.replace(/</g, '&lt;')}</p>`,
    endTime: draw.endTime,
    turns: draw.isLotteryAgain ? 3 : 1,
    prizes: [
      ...draw.prizes.map(({ name, prizeTotalNum, imgPath }, order) => ({
        id: makeId(`prize ${draw.id}`, order),
        order,
        name,
        kind: GOODS,
        integral: 0,
        imgPath,
        left: Math.max(0, prizeTotalNum - drawn(order)),
      })),
      ...Array.from({ length: blanks }, (_, n) => ({
        id: makeId(`blank ${draw.id}`, n),
        order: draw.prizes.length + n,
        name: say('谢谢参与', 'No luck'),
        integral: 0,
        left: BLANKS,
      })),
    ],
  }
  const at = lotteries.findIndex(({ id }) => id === draw.id)
  // Not found, `at` is -1 and the entry goes to the end with nothing removed; otherwise it
  // replaces the old one in its place.
  lotteries.splice(at < 0 ? lotteries.length : at, at < 0 ? 0 : 1, lottery)
  draw.isPublished = true
}

/** What was won, without the blanks. */
export const winsOf = (call: SiteCall, activityId?: string) =>
  lotteryBookOf(call).draws.filter((one) => one.activityId === activityId && one.prize.kind !== undefined)
