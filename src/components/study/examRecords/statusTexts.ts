/** How an attempt ended, by the status of its record. */
export const STATUS_TEXTS: Record<number, { text: string; look: string } | undefined> = {
  5: { text: 'mrl.124713', look: '' },
  6: { text: 'mrl.203118', look: 'success' },
  7: { text: 'mrl.290758409572192256', look: 'danger' },
  9: { text: 'mrl.203075', look: 'success' },
  10: { text: 'mrl.203076', look: 'success' },
}
