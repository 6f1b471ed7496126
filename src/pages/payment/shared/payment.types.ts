import type { GoodsType, PayType } from '@/contracts/payment'

/** 2: money; else the company's coins. Amounts in hundredths. */
export type UnitType = 1 | 2

/** 1 to be paid, 2 paid, 3 under review, 4 and 6 closed, 5 expired, 7 refunded. */
export interface StudyOrder {
  id: string
  createTime: number | string
  status: number
  transactionStatus?: number
  goodsId: string
  goodsType: GoodsType
  goodsName: string
  /** Path of the cover. */
  pcUrl?: string
  unitType: UnitType
  amount: number
  /** 0 until an invoice has been asked for. */
  invoiceFlag?: number
  /** Still open for invoices. */
  invoiceLeftoverAmount?: number
}

export interface DistributedOrder extends Omit<StudyOrder, 'pcUrl' | 'unitType' | 'amount'> {
  orderPartInfoDto?: { goodsDiscountPrice?: number; coverUrl?: string; unitType?: UnitType }
}

export interface OrderDetail extends StudyOrder {
  /** Milliseconds left to pay. */
  remainingTime?: number
  payType?: PayType
  items: {
    orderItemsId: string
    goodsNum: number
    /** The most that may be asked back. */
    amount: number
  }[]
  /** The invoice that covers it. */
  invoiceId?: string
}

/** What a refund is asked for; handed to its form through the store. */
export interface RefundItem {
  goodsName: string
  goodsNum: number
  amount: number
  goodsType: GoodsType
  unitType: UnitType
  orderItemsId: string
  /** Path of its picture. */
  proofPicsUrl?: string
}

export interface CoinTransaction {
  id?: string
  tradeType: number
  txt?: string
  /** Below zero: spent. */
  tradeAmount: number
  /** 1 income, 2 expense. */
  type: number
  createMemberFullName?: string
  createMemberName?: string
  createTime: number | string
  detail?: string
  businessId?: string
}
export interface RecoveryTradeRecord {
  id: string
  from?: number
  sourceAccountName?: string
  sourceAccountType?: number
  tradeAmount: number
}

export interface InvoiceTitle {
  id: string
  /** 0 ordinary, 1 special. */
  invoiceType: 0 | 1
  /** 0 a person, 1 a company. */
  titleType: 0 | 1
  titleName: string
  taxpayerNumber: string
  registeredAddress?: string
  bankAccount?: string
  defaultFlag: boolean
}
export interface ReceiveAddress {
  id: string
  addresseeName: string
  addresseePhone: string
  locationName: string
  locationDetail: string
  defaultFlag: boolean
}
export interface InvoiceApplication {
  id: string
  invoiceType: 0 | 1
  invoiceStatus: number
  invoiceNo?: string
  invoiceAmount: number
  titleName: string
  createTime: number | string
}
export interface InvoiceDetail extends InvoiceApplication {
  invoiceNumber?: string
  taxpayerNumber?: string
  invoiceMediumType: 0 | 1
  billingType: number
  /** Where it is sent: an e-mail, or an address. */
  receiver?: string
  /** The invoice itself, once it is issued. */
  fileId?: string
  refuseReason?: string
}
/** The invoice that is given back; handed to the form through the store. */
export type RefundInvoiceInfo = Pick<InvoiceDetail, 'id' | 'invoiceStatus' | 'invoiceNumber' | 'invoiceAmount'>

/** 0 under review, 1 done, 2 refused. */
export type ExamineStatus = 0 | 1 | 2
export interface RefundApplication {
  id: string
  orderId: string
  createTime: number | string
  examineStatus: ExamineStatus
  content: string
  unitType: UnitType
  amount: number
}
export interface InvoiceRefundApplication extends Omit<InvoiceApplication, 'invoiceStatus'> {
  invoiceId: string
  examineStatus: ExamineStatus
}

export interface VipPackage {
  id: string
  payType: PayType
  discountCoin: number
  remainNum: number
}
export interface VipCard {
  id: string
  name?: string
  /** -1 not bought, 0 not for sale, 1 running, 3 expired, 4 sold out. */
  status?: number
  expiresTime?: number
  /** How long it runs: `cycleNum` days, weeks, months or years. */
  cycleType?: number
  cycleNum?: number
  currentPackage?: VipPackage
}
/** What a card opens; 1 course, 2 subject, 3 class. */
export interface Equity {
  businessId: string
  businessType: 1 | 2 | 3
}
