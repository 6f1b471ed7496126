/** What the face dialog tells, and which buttons it offers. Whoever opens it sets the number. */
export const FACE = {
  CAMERA_REFUSED: -4,
  /** Nothing to tap yet. */
  WAITING: -3,
  CAMERA_UNKNOWN: -2,
  /** Ready for a photo. */
  READY: -1,
  NOT_FOUND: 0,
  /** A photo is there and waits for the member's word. */
  TAKEN: 1,
  VERIFYING: 2,
  WRONG: 3,
  NOT_SENT: 4,
  /** Failed too often, but the member may go on. */
  MAY_SKIP: 5,
  REVIEWING: 7,
  PASSED: 8,
  PROCESSING: 9,
  /** The company doesn't check faces any more. */
  SWITCHED_OFF: 10,
  NO_NETWORK: 11,
  /** The face stands on file already. */
  KNOWN: 12,
  POINT_MAY_SKIP: 13,
  POINT_FAILED: 14,
  POINT_PASSED: 15,
  /** The face is on file. No host says so yet. */
  REGISTERED: 16,
} as const

export type FaceIcon = 'wrong' | 'right' | 'busy'
type Told = readonly [key: string, icon: FaceIcon]

const TOLD: Partial<Record<number, Told>> = {
  [FACE.NOT_FOUND]: ['mrl.1074129', 'wrong'],
  [FACE.TAKEN]: ['mrl.1074130', 'right'],
  [FACE.VERIFYING]: ['mrl.1074133', 'busy'],
  [FACE.WRONG]: ['mrl.1074129', 'wrong'],
  [FACE.NOT_SENT]: ['mrl.1074134', 'wrong'],
  [FACE.MAY_SKIP]: ['mrl.1074135', 'wrong'],
  [FACE.REVIEWING]: ['mrl.1074135', 'wrong'],
  [FACE.PASSED]: ['mrl.1074136', 'right'],
  [FACE.PROCESSING]: ['mrl.1074137', 'busy'],
  [FACE.SWITCHED_OFF]: ['mrl.1074137', 'wrong'],
  [FACE.NO_NETWORK]: ['mrl.1074139', 'wrong'],
  [FACE.KNOWN]: ['mrl.1074135', 'wrong'],
  [FACE.POINT_MAY_SKIP]: ['mrl.186674', 'wrong'],
  [FACE.POINT_FAILED]: ['mrl.186674', 'wrong'],
  [FACE.POINT_PASSED]: ['mrl.1074136', 'right'],
  [FACE.REGISTERED]: ['mrl.214248163882700800', 'right'],
}

/** The result line: message key and icon. A photo that isn't compared is only looked at by the member. */
export const toldOf = (status: number, isPhotoOnly = false): Told | undefined =>
  status === FACE.TAKEN && isPhotoOnly ? ['mrl.1074132', 'right'] : TOLD[status]

export type FaceAct =
  | 'checkCamera'
  | 'photo'
  | 'start'
  | 'retry'
  | 'skip'
  | 'review'
  | 'pass'
  | 'keepExam'
  | 'jump'
  | 'audit'
  | 'leave'
  | 'goOn'
export interface FaceButton {
  act: FaceAct
  key: string
  isSoft?: boolean
}

export interface FaceLook {
  status: number
  hasPhoto: boolean
  isPhotoOnly: boolean
  /** The member has no face on file yet: the photo becomes it. */
  isRegistering: boolean
  /** Seconds until the next try. */
  countdown: number
}

const FIXED: Partial<Record<number, FaceButton[]>> = {
  [FACE.CAMERA_REFUSED]: [{ act: 'checkCamera', key: 'mrl.496816537131421696' }],
  [FACE.CAMERA_UNKNOWN]: [{ act: 'checkCamera', key: 'mrl.497249672570736640' }],
  [FACE.MAY_SKIP]: [{ act: 'skip', key: 'mrl.1074105' }],
  [FACE.REVIEWING]: [{ act: 'review', key: 'mrl.1074148' }],
  [FACE.PASSED]: [{ act: 'pass', key: 'mrl.1074106' }],
  [FACE.SWITCHED_OFF]: [{ act: 'skip', key: 'mrl.105045' }],
  [FACE.KNOWN]: [{ act: 'keepExam', key: 'mrl.1074105' }],
  [FACE.POINT_MAY_SKIP]: [{ act: 'jump', key: 'mrl.1074105' }],
  [FACE.POINT_FAILED]: [
    { act: 'audit', key: 'mrl.496817397622247424', isSoft: true },
    { act: 'leave', key: 'mrl.113325' },
  ],
  [FACE.POINT_PASSED]: [{ act: 'goOn', key: 'mrl.113325' }],
}
const WAITS_FOR_PHOTO: readonly number[] = [FACE.READY, FACE.NOT_FOUND, FACE.TAKEN, FACE.VERIFYING]

export function buttonsOf({ status, hasPhoto, isPhotoOnly, isRegistering, countdown }: FaceLook): FaceButton[] {
  const retake: FaceButton = {
    act: 'photo',
    key: isPhotoOnly ? 'mrl.1074102' : 'mrl.1074103',
    isSoft: status !== FACE.WRONG,
  }
  const fixed = FIXED[status]
  if (fixed) return fixed
  if (status === FACE.WRONG) return [retake]
  if (status === FACE.NOT_SENT || status === FACE.NO_NETWORK)
    return [...(status === FACE.NOT_SENT && !countdown ? [retake] : []), { act: 'retry', key: 'mrl.1074104' }]
  if (!hasPhoto && WAITS_FOR_PHOTO.includes(status))
    return [{ act: 'photo', key: isRegistering ? 'mrl.1074141' : isPhotoOnly ? 'mrl.1074142' : 'mrl.1074143' }]
  if (status === FACE.TAKEN)
    return [
      ...(isPhotoOnly ? [retake] : []),
      { act: 'start', key: isRegistering ? 'mrl.1074145' : isPhotoOnly ? 'mrl.105045' : 'mrl.1074146' },
    ]
  return []
}
