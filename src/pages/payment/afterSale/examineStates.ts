/** How an application stands: its text in the list of orders, in that of invoices, and the colour there. */
export const examineStates: Record<number, { order: string; invoice: string; colour: string }> = {
  0: { order: 'mrl.105078', invoice: 'mrl.226869441999278080', colour: 'orange' },
  1: { order: 'mrl.103543', invoice: 'mrl.102654', colour: 'gray' },
  2: { order: 'mrl.105248', invoice: 'mrl.105248', colour: 'red' },
}
export const WAITING = 0
