/*
 * Sends the requests of the payment pages for orders, coins, cards, invoices and refunds. Plain
 * reads and deletions go through `get` and `post`, which build the address with `payPath`; forms
 * that store something go through `sendOnce`, together with the object they are written in.
 * Invoice reads are unwrapped from `data` by `dataOf`, while the rest hand on the answer as it
 * comes. Gifts are the exception: their rows are reshaped, so that a list of orders can show them
 * too.
 */
import { idPath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import { payPath } from '@/components/payment/payment.api'
import type {
  CoinTransaction,
  DistributedOrder,
  Equity,
  InvoiceApplication,
  InvoiceDetail,
  InvoiceRefundApplication,
  InvoiceTitle,
  OrderDetail,
  ReceiveAddress,
  RecoveryTradeRecord,
  RefundApplication,
  StudyOrder,
  VipCard,
} from './payment.types'

interface PageQuery {
  page: number
  pageSize: number
}
const get = <T>(path: string, params?: object): Promise<T> => http.get(payPath(path), { params })
/**
 * `T` follows from the return type that the caller declares; without one the answer counts as
 * void.
 */
const post = <T = void>(path: string, body: object): Promise<T> => http.post(payPath(path), body)

/* Orders */
export const getStudentOrderList = ({ params }: { params: PageQuery }): Promise<ListPage<StudyOrder>> =>
  get('pay/order/list', params)
export const getOrderDetail = (id: string): Promise<OrderDetail> => get(`pay/order/detail/${idPath(id)}`)
/** What was given to the member, with the price of its item. */
export async function getDistributionList({ params }: { params: PageQuery }): Promise<ListPage<StudyOrder>> {
  // Asked of `http` directly, because `get` passes on `params` and no other options.
  const { items, ...more } = await http.get<ListPage<DistributedOrder>>(payPath('pay/distribution/obtain-list'), {
    params,
    useErrorCapture: true,
  })
  // What stands beside `items` passes through unchanged. The nested part is dropped from each row
  // and its fields are lifted: a price of 1500 becomes `amount: 1500`. A gift without that part
  // gets amount 0, no cover and unit 1, which means coins.
  return {
    ...more,
    items: (items ?? []).map(({ orderPartInfoDto: part = {}, ...order }) => ({
      ...order,
      amount: part.goodsDiscountPrice ?? 0,
      pcUrl: part.coverUrl ?? '',
      unitType: part.unitType ?? 1,
    })),
  }
}

/* Coins */
export const getAccountTotalAmount = (): Promise<{ totalAmount: number }> =>
  get('coin/total', { accountType: 2, type: 1 })
/**
 * The fixed filters come after the spread, so a field of the same name in `params` can't replace
 * them.
 */
export const getCoinsDetailList = (params: PageQuery): Promise<ListPage<CoinTransaction>> =>
  get('coin/list', { ...params, accountType: 2, entranceType: 0, data: '' })
export const getRecoveryTradeList = (
  params: PageQuery & { businessId?: string },
): Promise<ListPage<RecoveryTradeRecord>> => get('coin/recovery', { ...params, tradeType: 19, type: 1 })

/* Cards */
export const getBusinessVipCardList = (params: { businessId: string }): Promise<VipCard[] | null> =>
  get('vip/business-cards', params)
/**
 * Partial, because the site answers with status, end and package alone; name and cycle have to
 * come from another request.
 */
export const getVipPackageStatus = (params: { vipCardId: string }): Promise<Partial<VipCard>> =>
  get('vip/package-status', params)
/**
 * `itemType` uses the numbers of `Equity.businessType`: 1 course, 2 subject, 3 class.
 */
export const getEquityList = (params: PageQuery & { id: string; itemType: number }): Promise<ListPage<Equity>> =>
  get('vip/equity', params)
export const getVipCardInfo = (params: PageQuery): Promise<ListPage<VipCard>> => get('vip/find-my-vip-cards', params)

/* Invoices: the answer stands in `data`. */
const dataOf = async <T>(answer: Promise<{ data: T }>): Promise<T> => (await answer).data
/**
 * An empty `invoiceStatus` asks for all states. 0 can't mean that, since it is a state of its own.
 */
export const getMyInvoice = (query: PageQuery & { invoiceStatus: number | '' }) =>
  dataOf(get<{ data: ListPage<InvoiceApplication> }>('invoice/mine', query))
export const getInvoiceDetail = (id: string) => dataOf(get<{ data: InvoiceDetail }>(`invoice/detail/${idPath(id)}`))
/** `from`, here and below: the form that it is written in. Changed after a lost answer and sent again, it stands once. */
export const applyInvoice = (application: object, from: object): Promise<{ data: { id: string } }> =>
  sendOnce(payPath('invoice/apply'), application, undefined, from)
/**
 * Without `data` in the answer callers still get an array, so they can loop over it unchecked.
 */
export const getInvoiceList = async () =>
  (await dataOf(get<{ data: InvoiceTitle[] | undefined }>('invoice/titles'))) ?? []
/**
 * With an `id` the title is changed, without one it is added; both use the same path.
 */
export const saveInvoiceInfo = (title: Partial<InvoiceTitle>, from: object): Promise<void> =>
  sendOnce(payPath('invoice/title'), title, undefined, from)
export const delInvoiceInfoById = (id: string): Promise<void> => post('invoice/title/delete', { id })
export const getAddressList = async () =>
  (await dataOf(get<{ data: ReceiveAddress[] | undefined }>('invoice/addresses'))) ?? []
export const saveAddressInfo = (address: Partial<ReceiveAddress>, from: object): Promise<void> =>
  sendOnce(payPath('invoice/address'), address, undefined, from)
export const delAddressInfoById = (id: string): Promise<void> => post('invoice/address/delete', { id })
/**
 * The site compares `ids` as a whole with the id of one invoice, so a joined list would find
 * nothing.
 */
export const refundTicket = (
  request: { personType: 0; applyReason: string; filePath: string; ids: string },
  from: object,
): Promise<void> => sendOnce(payPath('invoice/refund'), request, undefined, from)

/* After the sale */
export const getMyAfterSaleRefundAmountList = (params: PageQuery): Promise<ListPage<RefundApplication>> =>
  get('refund/orders', { ...params, placeOrderManType: 0 })
/**
 * Keeps its wrapping: a request that can't be cancelled comes back as `isSuccess: false` and not
 * as an error, so callers must look at it.
 */
export const cancelApplyRefund = (id: string): Promise<{ data?: { isSuccess?: boolean } }> =>
  post('refund/cancel', { id })
export const getMyAfterSaleRefundTicketList = (params: PageQuery) =>
  dataOf(get<{ data: ListPage<InvoiceRefundApplication> }>('refund/invoices', { ...params, personType: 0 }))
/**
 * Takes the id of the invoice, not that of the application, and answers with a bare boolean.
 */
export const cancelApply = (invoiceId: string): Promise<boolean> => post('refund/invoice-cancel', { invoiceId })
export const applyPartRefund = (request: object, from: object): Promise<void> =>
  sendOnce(payPath('refund/apply'), request, undefined, from)
