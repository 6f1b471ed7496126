import { joinUrl, getLocalBackendUrl } from '@/common/settings/settings'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import type { GoodsType } from '@/contracts/payment'

const CARD = 1
const DEFAULTS: Record<number, string> = {
  0: 'pc-knowledge-payment/default/coin.png',
  1: 'pc-knowledge-payment/default/vip-card-new.png',
  2: 'defaultCovers/default_course.jpg',
  3: 'defaultCovers/default_spceial.jpg',
  4: 'defaultCovers/default_train.jpg',
  5: 'defaultCovers/default_course.jpg',
}
/** Names that stand for a default cover in the data. */
const NAMES = ['', 'default_1', 'default_2', 'default_3', 'default_5', 'default_6']

/** Picture of something that is sold; cards always look alike. */
export function getDefaultCover(goodsType: GoodsType | number = 2, path: string | null = ''): string {
  const isDefault = goodsType === CARD || NAMES.includes(path ?? '')
  if (!isDefault) return getModuleCoverUrl(path, 'knowledge-pay')
  const file = DEFAULTS[goodsType]
  return file ? joinUrl(getLocalBackendUrl(), `/engine/images/${file}`) : ''
}
