import { shallowReactive } from 'vue'
import { onSessionChange } from '@/common/session/session'
import type { PriceInfo } from '@/contracts/payment'

const prices = shallowReactive(new Map<string, PriceInfo>())
// The next member may own what this one had to buy.
onSessionChange(() => prices.clear())

export const keepPrice = (id: string, price: PriceInfo): void => void prices.set(id, price)
/** What the service said last about a thing that a page has asked for; nothing before. */
export const knownPrice = (id: string): PriceInfo | undefined => prices.get(id)
