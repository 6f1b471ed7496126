import { COINS } from '@/components/payment/amounts'
import type { StudyOrder } from '../shared/payment.types'

export type OrderState = 'paying' | 'complete' | 'examining' | 'expired' | 'refunded'

/** What a state is called, and how the page of the order shows it; the others have no page. */
export const orderStates: Record<number, { text: string; state?: OrderState }> = {
  1: { text: 'mrl.103539', state: 'paying' },
  2: { text: 'mrl.103540', state: 'complete' },
  3: { text: 'mrl.103541', state: 'examining' },
  4: { text: 'mrl.103542' },
  5: { text: 'mrl.105146', state: 'expired' },
  6: { text: 'mrl.105246' },
  7: { text: 'mrl.103543', state: 'refunded' },
}

const PAID = 2

/** Only what was paid with money, and stands on no invoice yet, goes on one. */
export const mayInvoice = ({ status, invoiceFlag, unitType, amount, invoiceLeftoverAmount }: StudyOrder): boolean =>
  status === PAID &&
  Number(invoiceFlag) === 0 &&
  Number(unitType) !== COINS &&
  Number(amount) !== 0 &&
  Number(invoiceLeftoverAmount) === Number(amount)

export const isRefundable = ({ status }: StudyOrder): boolean => status === PAID
