import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import { SILENCE } from '@/common/request/silent'
import type { Actions } from '@/common/dispatch'
import type { GoodsType, PayType, PriceInfo } from '@/contracts/payment'
import { keepPrice } from './prices'

export const payPath = (path: string): string => servicePath(`knowledge-operation/${path}`)

/** Never from a cache: what cost something a minute ago may be paid by now. */
export const getGoodsPriceInfoUpgrade: Actions['getGoodsPriceInfoUpgrade'] = async (params) => {
  const price = await http.get<PriceInfo>(payPath('goods/price'), { params, timeout: SILENCE })
  keepPrice(params.id, price)
  return price
}
export const getGoodsPriceInfoGuest: Actions['getGoodsPriceInfoGuest'] = (params) =>
  http.get(payPath('goods/guest-price'), { params })

/** Sent again after a lost answer it credits nothing twice, and doesn't call the code used. */
export const exchangeCoin = (code: string): Promise<void> => sendOnce(payPath('coin/exchange'), { code })

/** With it the payment site knows who pays. */
export const getCloudToken = (): Promise<{ token?: string }> => http.get(payPath('pay/token'))
/** Sent again after a lost answer it gives the same order. */
export const getPreOrderNo = (
  goodsId: string,
  goodsType: GoodsType,
  goodsNum?: number,
  payType?: PayType,
): Promise<{ orderNo?: string }> => sendOnce(payPath('pay/pre-order'), { goodsId, goodsType, goodsNum, payType })
