const [SCORM, EPUB, OTHER] = [4, 7, 10]

/** The viewer for a kind of attachment, as the page for files numbers them. */
export const VIEWERS: Readonly<Record<number, number | undefined>> = { 0: 6, 1: 5, 2: 1, 3: 1, 6: 7, 7: 1 }

/** Why a file can't be opened on this phone; empty: it can. */
export function closedText(attachType: number, isInMessenger: boolean): string {
  const isClosed = [SCORM, OTHER].includes(attachType)
  if (isInMessenger) return isClosed || attachType === EPUB ? 'mrl.expert.notInMessenger' : ''
  return isClosed ? 'mrl.expert.notHere' : ''
}
