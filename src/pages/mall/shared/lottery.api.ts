import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

const lottery = (path: string) => servicePath(`mix-biz/lottery/front/${path}`)

export interface LotteryPrize {
  /** Place in the grid. */
  order: number
  name: string
  imgPath?: string
  /** As in the record of a draw, where the service tells it: 0 is no prize at all. */
  isPrize?: number
  prizeType?: number
}
export interface LotteryActivity {
  id: string
  name: string
  /** How it is drawn; 0 or nothing: from a grid of prizes. */
  showType?: number
  /** Both of the server's clock. */
  endTime: number
  systemCurrentTime: number
  /** How often the member may still draw; nothing: as often as the server lets. */
  drawTimes?: number
  prizes: LotteryPrize[]
}
/** Without an end it runs on. */
export const isOver = ({ endTime, systemCurrentTime }: LotteryActivity): boolean => endTime < systemCurrentTime
/** One draw of one member: its result, a line of the winners, and what is claimed later. */
export interface LotteryPrizeRecord {
  id: string
  isPrize: number
  /** 0 points, 1 goods. */
  prizeType?: number
  integral?: number
  lotteryPrize?: { order: number }
  lotteryPrizeId?: string
  lotteryPrizeName?: string
  member?: { fullName?: string }
  /** 0 to be claimed, 1 claimed, 2 handed out. */
  status: number
  source?: number
  sourceName?: string
  lotteryTime?: number
  exchangeTime?: number
  name?: string
  phone?: string
  address?: string
  expressNumber?: string
}

/** Without an id the one that runs in the mall, if any. */
export const getLotteryInfo = (params: { moduleType: string; id?: string }): Promise<LotteryActivity | null> =>
  http.get(lottery('info'), { params })
export const getRecords = (activityId: string): Promise<LotteryPrizeRecord[] | null> =>
  http.get(lottery('winners'), { params: { activityId } })
export const takeTurn = (activityId: string): Promise<void> => http.post(lottery('turn'), { activityId })
export const drawLottery = (activityId: string): Promise<LotteryPrizeRecord> =>
  sendOnce(lottery('draw'), { activityId })

export const lotteryRecord = (params: {
  page: number
  pageSize: number
  exchangeStatus: string | number
}): Promise<ListPage<LotteryPrizeRecord>> => http.get(lottery('records'), { params })
export const lotteryDetail = (id: string): Promise<LotteryPrizeRecord> => http.get(lottery(`records/${idPath(id)}`))
export const lotteryExchange = (claim: {
  id: string
  name: string
  address: string
  phone: string
  code: string
}): Promise<{ status?: number }> => http.post(lottery('exchange'), claim)
export const lotteryNotice = (id: string): Promise<{ description?: string }> =>
  http.get(lottery(`notice/${idPath(id)}`))
