import { type Mark, TONES } from '@/common/format/marks'

/** How an application stands: its text in the list of orders, and its mark in that of invoices. */
export const examineStates: Record<number, { order: string; invoice: Mark }> = {
  0: { order: 'mrl.105078', invoice: { text: 'mrl.226869441999278080', tone: TONES.waiting } },
  1: { order: 'mrl.103543', invoice: { text: 'mrl.102654', tone: TONES.over } },
  2: { order: 'mrl.105248', invoice: { text: 'mrl.105248', tone: TONES.refused } },
}
export const WAITING = 0
