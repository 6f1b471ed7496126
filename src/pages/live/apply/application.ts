/*
 * Prepares the form of a live for filling in and for sending. emptyApplication starts a new one,
 * processInitForm brings a stored record into the same shape, and blankResolve takes the blanks
 * out again.
 */
import { WEB_SDK } from '../shared/settings.store'
import type { LiveApplication, LiveRecord } from './apply.types'

/** Who may come. */
export const shareScopeCols = ['mrl.live.apply.colleagues', 'mrl.live.apply.everybody'] as const
/** What is sent out. */
export const liveModeCols = ['mrl.live.apply.filmAndPages', 'mrl.live.apply.film', 'mrl.live.apply.sound'] as const

export const emptyApplication = (): LiveApplication => ({
  subject: '',
  cover: '',
  coverPath: '',
  shareScope: 1,
  liveMode: 1,
  startTime: null,
  estimateDuration: 60,
  planNumber: null,
  lecturerDesc: '',
  desc: '',
})

/** The form of a live that stands. */
export function processInitForm(record: LiveRecord, supplier: number): LiveApplication {
  // Text digits become numbers. A missing or zero shareScope or liveMode falls back to 1, the
  // first place in its list, and a startTime or estimateDuration of 0 becomes null. planNumber is
  // tested for null first, because Number(null) would turn "not given" into 0.
  const isWebSdk = supplier === WEB_SDK
  const { subject = '', cover = '', coverPath = '', lecturerDesc = '' } = record
  return {
    subject,
    cover,
    coverPath,
    lecturerDesc,
    shareScope: Number(record.shareScope) || 1,
    liveMode: (isWebSdk && Number(record.vhallExtendInfo?.liveMode)) || 1,
    startTime: Number(record.startTime) || null,
    estimateDuration: Number(record.estimateDuration) || null,
    planNumber: record.planNumber == null ? null : Number(record.planNumber),
    desc: (isWebSdk ? record.desc : record.genseeDesc) ?? '',
  }
}

/** What is sent: what was left empty stays out, a 0 doesn't. */
export const blankResolve = (form: Partial<LiveApplication>): Partial<LiveApplication> =>
  Object.fromEntries(Object.entries(form).filter(([, value]) => value || value === 0))
