import {
  getclassCertificate,
  getcoursCertificate,
  getexamCertificate,
  getpositionCertificate,
  getsubjectCertificate,
  type ListAddress,
} from './certificates.api'

export const OUTSIDE = 7
const POSITIONS = 8
/** The tabs by their numbers. The sixth never had a list, so it isn't offered. */
export const tabs: readonly { num: number; title: string; url: ListAddress }[] = [
  { num: 0, title: 'mrl.113322', url: 'allCert' },
  { num: 1, title: 'mrl.105055', url: 'courseCertlist' },
  { num: 2, title: 'mrl.105075', url: 'subjectCertlist' },
  { num: 3, title: 'mrl.105076', url: 'classCertlist' },
  { num: 4, title: 'mrl.105054', url: 'examCertlist' },
  { num: 5, title: 'mrl.record.certification', url: 'certificationCertlist' },
  { num: POSITIONS, title: 'mrl.record.position', url: 'positionCertlist' },
  { num: OUTSIDE, title: 'mrl.record.outside', url: 'outsideCertList' },
]

export type SourceType = 1 | 2 | 3 | 4 | 5
/** What each kind is called, and who knows what its certificates say. */
export const kinds = {
  1: { title: 'mrl.105055', icon: 'course', tile: 1, ask: getcoursCertificate },
  2: { title: 'mrl.105075', icon: 'subject', tile: 2, ask: getsubjectCertificate },
  3: { title: 'mrl.105076', icon: 'group', tile: 3, ask: getclassCertificate },
  4: { title: 'mrl.105054', icon: 'exam', tile: 4, ask: getexamCertificate },
  5: { title: 'mrl.record.position', icon: 'user', tile: 5, ask: getpositionCertificate },
} as const
const BY_TYPE: Partial<Record<number, SourceType>> = { 1: 1, 2: 2, 3: 3, 4: 4, 5: 5, 8: 4 }

/** The tab tells first, then the template. */
export const kindOf = (tab: number, type = 0): SourceType | undefined =>
  tab >= 1 && tab <= 4 ? (tab as SourceType) : tab === POSITIONS ? 5 : BY_TYPE[type]
