/** What an order's status reads, and the look of its mark. */
export const ORDER_STATES: Record<number, [text: string, look: string] | undefined> = {
  1: ['mrl.203086', 'success'],
  2: ['mrl.203087', 'warn'],
  3: ['mrl.203088', ''],
  4: ['mrl.105094', ''],
}
export const deliveryText = (expressType: number): string => ({ 1: 'mrl.203089', 2: 'mrl.203090' })[expressType] ?? ''
