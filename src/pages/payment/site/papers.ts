/*
 * Seeds the payment records of one company as plain objects: titles, an address, an invoice and
 * two empty refund lists. The seeded records belong to the company's first member, and the invoice
 * repeats the name and taxpayer number of the shared title. papersOf reaches this state through a
 * call, with the same key and maker that the tests use.
 */
import { fromNow, type Company, type GuestCall, makeId } from '~/local/site/types'
import type { ExamineStatus, InvoiceDetail, InvoiceTitle, ReceiveAddress } from '../shared/payment.types'

interface Owned {
  memberId: string
  requestId?: string
}
interface Refund extends Owned {
  id: string
  orderId: string
  amount: number
  reason: string
  examineStatus: ExamineStatus
  createTime: number
}
interface TicketRefund extends Owned {
  id: string
  invoiceId: string
  reason: string
  examineStatus: ExamineStatus
  createTime: number
}
type Invoice = InvoiceDetail & Owned & { orderIds: string[]; createTime: number }

const DAY = 86_400_000

/** Invoices, titles, addresses, and what was asked back. Tests read it with `site.state('papers', makePapers)`. */
export function makePapers(company: Company) {
  // The company needs at least one member: the ! only quiets the type check, and an empty list
  // would throw here.
  const memberId = company.members[0]!.id
  const title = { id: makeId('title', 0), titleName: '星河制造有限公司', taxpayerNumber: '91310000MA1K35X123' }
  // The spread comes first so that a later id wins: the second title keeps the name and number but
  // gets an id of its own.
  const titles: (InvoiceTitle & Owned)[] = [
    { ...title, memberId, invoiceType: 0, titleType: 1, defaultFlag: true },
    { ...title, id: makeId('title', 1), memberId, invoiceType: 1, titleType: 1, defaultFlag: false },
  ]
  const addresses: (ReceiveAddress & Owned)[] = [
    {
      id: makeId('address', 0),
      memberId,
      addresseeName: '林夏',
      addresseePhone: '13800001200',
      locationName: '上海市 浦东新区',
      locationDetail: '星河路 88 号',
      defaultFlag: true,
    },
  ]
  // invoiceNo is the last ten characters of the invoice's own id. The offset given for createTime
  // is -30 * 86,400,000 = -2,592,000,000 ms.
  const invoices: Invoice[] = [
    {
      id: makeId('invoice', 0),
      memberId,
      orderIds: [],
      invoiceType: 0,
      invoiceStatus: 2,
      invoiceNo: makeId('invoice', 0).slice(-10),
      invoiceNumber: '25317000000123456789',
      invoiceAmount: 1000,
      titleName: title.titleName,
      taxpayerNumber: title.taxpayerNumber,
      invoiceMediumType: 0,
      billingType: 0,
      receiver: company.members[0]!.email,
      fileId: company.files.pdf.id,
      createTime: fromNow(-30 * DAY),
    },
  ]
  return {
    titles,
    addresses,
    invoices,
    refunds: [] as Refund[],
    ticketRefunds: [] as TicketRefund[],
    /** The next number for an id: what was deleted or withdrawn keeps its own. */
    next: 10,
  }
}
export const papersOf = (call: Pick<GuestCall, 'state'>) => call.state('papers', makePapers)
