import { shortDay } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import { priceText } from '@/components/payment/amounts'
import type { VipCard } from '../shared/payment.types'

const SOLD_OUT = 4
/** Text of the button, of the line above it, and whether the button can be tapped; by the member's state for the card. */
const STATES: Record<number, [text: string, tip: string, isOpen: boolean]> = {
  [-1]: ['mrl.455658606470238208', '', true],
  0: ['mrl.455654653187723264', 'mrl.455654734536249344', false],
  1: ['mrl.455658404288008192', 'mrl.455658499712618496', true],
  3: ['mrl.455658606470238208', 'mrl.455654165406945280', true],
  [SOLD_OUT]: ['mrl.455654463034757120', '', false],
}

/** What the button below a card says. Without a package there is nothing to sell yet. */
export function cardButton({ status = -1, expiresTime, currentPackage }: Partial<VipCard>) {
  // A state that nobody knows sells as the first time.
  const [text, tip, isOpen] = STATES[status] ?? STATES[-1]!
  const isSoldOut = currentPackage ? currentPackage.remainNum === 0 : isOpen
  const price = priceText(currentPackage?.discountCoin, currentPackage?.payType)
  return {
    isOpen: isOpen && !isSoldOut,
    text: t(isSoldOut ? STATES[SOLD_OUT]![0] : text, [price]),
    tip: tip && expiresTime ? t(tip, [shortDay(expiresTime)]) : '',
  }
}
