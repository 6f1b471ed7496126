import { kindOfFile } from '../shared/fileKinds'

const [PDF, PICTURE, SCORM, SOUND, FILM, EPUB, OTHER] = [1, 2, 4, 5, 6, 7, 10]

/** Viewers by the kind that the service tells. */
const VIEWERS: Readonly<Record<number, number | undefined>> = { 0: 6, 1: 5, 2: 1, 3: 1, 6: 7, 7: 1 }

/** The viewer for a file. Its ending decides: services number the kinds in more than one way. */
export function viewerOf(name: string, attachType: number): number | undefined {
  const { attachmentType } = kindOfFile(name)
  return [PDF, PICTURE, SOUND, FILM, EPUB].includes(attachmentType) ? attachmentType : VIEWERS[attachType]
}

/** Why a file can't be opened on this phone; empty: it can. */
export function closedText(attachType: number, isInMessenger: boolean): string {
  const isClosed = [SCORM, OTHER].includes(attachType)
  if (isInMessenger) return isClosed || attachType === EPUB ? 'mrl.expert.notInMessenger' : ''
  return isClosed ? 'mrl.expert.notHere' : ''
}
