import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { PriceInfo } from '@/contracts/payment'
import { FREE } from './amounts'

/** `businessType` 2: a subject. */
export interface PricedThing {
  id: string
  businessType?: number
}

/** For whoever may have paid meanwhile: then every page that shows the thing opens it. */
export async function askPrice(goods: PricedThing, isLeft: () => boolean): Promise<PriceInfo> {
  const price = await dispatch('getGoodsPriceInfoUpgrade', goods)
  if (price.tipStatus === FREE) {
    if (!isLeft()) toast(t('mrl.pay.open'))
    bus.emit('goodsPaid', goods.id)
  }
  return price
}
