import { defineStore } from 'pinia'
import '@/common/stores/pinia'
import type { CoinTransaction, InvoiceTitle, ReceiveAddress, RefundInvoiceInfo, RefundItem } from './payment.types'

/** The orders to be invoiced: ids joined by commas, and their sum in hundredths. */
export interface InvoiceBase {
  ids: string
  type: 'batch'
  price: number
}

/** What these pages hand to each other; after a reload it is gone, and the page leads back to its list. */
export const useKnowledgePayStore = defineStore('knowledgePay', {
  state: () => ({
    coinDetailInfo: {} as Partial<CoinTransaction>,
    refundShopItemInfo: {} as Partial<RefundItem>,
    refundInfo: {} as Partial<RefundInvoiceInfo>,
    invoiceBaseInfo: {} as Partial<InvoiceBase>,
    invoiceInfo: {} as Partial<InvoiceTitle>,
    receiveInfo: {} as Partial<ReceiveAddress>,
  }),
  actions: {
    setCoinDetailInfo(record: Partial<CoinTransaction>) {
      this.coinDetailInfo = record
    },
    setRefundShopItemInfo(record: Partial<RefundItem>) {
      this.refundShopItemInfo = record
    },
    setRefundInfo(record: Partial<RefundInvoiceInfo>) {
      this.refundInfo = record
    },
    setInvoiceBaseInfo(record: Partial<InvoiceBase>) {
      this.invoiceBaseInfo = record
    },
    setInvoiceInfo(record: Partial<InvoiceTitle>) {
      this.invoiceInfo = record
    },
    setReceiveInfo(record: Partial<ReceiveAddress>) {
      this.receiveInfo = record
    },
  },
})
