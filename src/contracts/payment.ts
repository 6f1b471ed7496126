/** 0 coins, 1 VIP card, 2 course, 3 subject, 4 training class. */
export type GoodsType = 0 | 1 | 2 | 3 | 4
/** 1 coins, 2 money, 3 a VIP card. */
export type PayType = 1 | 2 | 3

/** One way to buy. Amounts in hundredths. */
export interface PriceOffer {
  payType?: PayType
  coin: number
  discountCoin: number
}

/** Price of paid content for this member. Amounts in hundredths. */
export interface PriceInfo {
  goodsId?: string
  goodsType?: GoodsType
  /** 0 or missing: no price; 1 nothing to pay; 2, 3 members only; 4 in coins; 5 in money; 6 members only and not for sale now. */
  tipStatus?: number
  coin?: number
  /** The same as `coin` without a discount. */
  discountCoin?: number
  /** The card that brings it along. */
  cardName?: string
  /** The main one first. */
  tips?: PriceOffer[]
}

/** Price fields of a card in a list. */
export interface PriceLabel {
  /** 0 members only, 1 to be bought, 2 free. */
  label?: number
  payType?: PayType
  coin?: number
  discountCoin?: number
  cardName?: string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** The price for a member, and for a guest. Only `tipStatus` 1 lets the member study; a failed request does not. `businessType` 2: a subject. */
    getGoodsPriceInfoUpgrade: (goods: { id: string; businessType?: number }) => Promise<PriceInfo>
    getGoodsPriceInfoGuest: (goods: { id: string; businessType?: number }) => Promise<PriceInfo>
    /** Shows why a price or an order failed. */
    catchOrderError: (failure: unknown) => Promise<void>
    /** Opens the payment page for a new order. `nativeCallback` runs when the member comes back from it in the container. */
    payOrder: (order: {
      goodsId: string
      goodsType: GoodsType
      goodsNum?: number
      payType?: PayType
      referer?: string
      nativeCallback?: () => void
      /** The member has closed what they bought from: then the payment page stays away. */
      isGivenUp?: () => boolean
    }) => Promise<void>
    /** The same for an order that exists. */
    payOrderWithOrderId: (order: {
      orderId: string
      payType?: PayType
      referer?: string
      nativeCallback?: () => void
    }) => Promise<void>
    /** Redeems a code; resolves when the coins are there. */
    exchangeCoin: (code: string) => Promise<void>
    /** Opens an agreement in the member's language: 1 for users, 2 on privacy, 3 on payment. */
    openAgreement: (type: 1 | 2 | 3) => Promise<void>
  }
}

declare module '@/common/bus' {
  interface BusEvents {
    /** The box of the payment agreement is ticked or not. */
    isAgreePayment: [agreed: boolean]
    /** The member may study it now: pages that show it ask for its price again. */
    goodsPaid: [goodsId: string]
  }
}
