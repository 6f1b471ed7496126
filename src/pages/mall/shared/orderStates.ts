/*
 * Turns the numeric status and delivery type of an order into message keys, with a tone for each
 * status.
 */
import { type Mark, TONES } from '@/common/format/marks'

/** By an order's status. */
export const ORDER_STATES: Readonly<Record<number, Mark>> = {
  1: { text: 'mrl.203086', tone: TONES.waiting },
  2: { text: 'mrl.203087', tone: TONES.running },
  3: { text: 'mrl.203088', tone: TONES.waiting },
  4: { text: 'mrl.105094', tone: TONES.over },
}
/**
 * An unknown type gives an empty text, as does the 0 that mall.api fills in for a lost order.
 */
export const deliveryText = (expressType: number): string => ({ 1: 'mrl.203089', 2: 'mrl.203090' })[expressType] ?? ''
