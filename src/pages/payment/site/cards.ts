/*
 * Builds a card as the asking member sees it, joining the terms in the pay book with the member's
 * own purchase. `cardRow` does this for one card and refuses an unknown id. `ownCardsOf` runs it
 * for each purchase of the member.
 */
import { payBookOf } from '~/local/site/payBook'
import { refuse, say, type SiteCall } from '~/local/site/types'
import type { VipCard } from '../shared/payment.types'

/** A card, and how the member stands with it. */
export function cardRow(call: SiteCall, cardId: string): VipCard {
  const book = payBookOf(call)
  const {
    id,
    name,
    cycleType,
    cycleNum,
    package: currentPackage,
  } = book.cards.find((one) => one.id === cardId) ?? refuse(30930, say('会员卡不存在', 'There is no such card'))
  const own = book.cardOf(call.member.id, cardId)
  // A purchase decides first, so an expired one gives 3 even if the card is sold out. Without a
  // purchase, 5 left gives -1 and 0 left gives 4.
  const status = own ? (book.isRunning(own) ? 1 : 3) : currentPackage.remainNum ? -1 : 4
  return { id, name, cycleType, cycleNum, currentPackage, status, expiresTime: own?.expiresTime }
}

export const ownCardsOf = (call: SiteCall): VipCard[] =>
  payBookOf(call)
    .ownCards.filter(({ memberId }) => memberId === call.member.id)
    .map(({ cardId }) => cardRow(call, cardId))
