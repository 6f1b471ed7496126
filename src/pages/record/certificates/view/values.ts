/*
 * Builds the lists of values that fill the places of a certificate, with separate functions for
 * class, course and other certificates. A place finds its value by index alone, so the order of a
 * list must match the templates. Helpers that are spread into a list give a fixed number of
 * entries, `dayParts` three and `person` two, because one more or less would shift everything
 * behind them.
 */
import { yearMonthDay } from '@/common/format/dates'
import { companyDay } from '@/common/format/shownTimes'
import type { TimeValue } from '@/common/format/time'
import { t } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import type { CertificateDetail } from '../certificates.api'

/** What stands in the places of a certificate, by their numbers. */
export type Values = (string | number | undefined)[]

/**
 * Level 0 takes the first key; a missing level becomes index -1 and gives undefined.
 */
export const levelText = (level?: number): string | undefined => {
  const key = ['mrl.290758409572192256', 'mrl.203118', 'mrl.203075', 'mrl.203076'][level ?? -1]
  return key && t(key)
}
/**
 * "2024-03-05" becomes "2024", "3" and "5". Without a day there are still three entries, so that
 * later indexes hold.
 */
export function dayParts(time: TimeValue): (string | undefined)[] {
  const day = companyDay(time)
  return day ? day.split('-').map((part) => String(Number(part))) : [undefined, undefined, undefined]
}
export const ownOrganization = (): string => root.global.currentUser?.rootOrganization?.name ?? ''
/** Who gave the exam, or else whose member took it. */
export const examOrganization = ({ exam, member }: CertificateDetail): string =>
  exam?.organizationName || member?.organization?.name || ownOrganization()

const validity = (time?: TimeValue) => (time ? yearMonthDay(companyDay(time)) : t('mrl.record.forever'))
const minutes = (seconds = 0) => `${Math.floor(seconds / 60)}${t('mrl.105080')}`
/**
 * 8550 gives 85.5, and a missing value gives 0.
 */
const hundredth = (value = 0) => value / 100
const person = ({ username, headPortrait }: CertificateDetail) => [username, headPortrait]

export function getNewClassCert(detail: CertificateDetail): Values {
  const {
    fullName,
    className,
    organizationName,
    issueTime,
    num,
    effectiveTime,
    assessment,
    classStudent: student,
    classInfo: info,
  } = detail
  // Fills 0 to 9: the day takes 3 to 5, `num` 6, the validity 7 and the person 8 and 9.
  const values: Values = [
    fullName,
    className,
    organizationName,
    ...dayParts(issueTime),
    num,
    validity(effectiveTime),
    ...person(detail),
  ]
  values[10] = t({ 1: 'mrl.203118', 2: 'mrl.203076' }[assessment ?? 0] ?? 'mrl.record.noneYet')
  // From here on the indexes are written out, since those of the student and the class interleave.
  // 17 and 18 are not set, and without a student or class their indexes stay unset too;
  // `resetHTML` writes such places as empty text.
  if (student) {
    values[11] = t(student.isReport === 1 ? 'mrl.record.notReported' : 'mrl.record.reported')
    values[12] = student.signedInNum ?? 0
    values[13] = `${student.obligatoryCompleteNum ?? 0}/${student.obligatorySumNum ?? 0}`
    values[14] = `${student.electiveCompleteNum ?? 0}/${student.electiveSumNum ?? 0}`
    values[19] = t(student.graduateStatus === 1 ? 'mrl.record.notGraduated' : 'mrl.record.graduated')
    values[20] = `${hundredth(student.checkScore)}${t('mrl.105068')}`
    values[23] = minutes(student.studyTime)
  }
  if (info) {
    values[15] = hundredth(info.courseHour)
    values[16] = hundredth(info.credit)
    values[21] = companyDay(info.startTime)
    values[22] = companyDay(info.endTime)
  }
  return values
}

/**
 * The level at 2 moves the day to 4 to 6 and `num` to 7. Only exams add 10, the validity, and 11,
 * the score.
 */
export function getNewGeneralCert(
  detail: CertificateDetail,
  { title, isExam }: { title?: string; isExam?: boolean },
): Values {
  const { member, scoreLevel, issueTime, createTime, num, effectiveTime, score } = detail
  return [
    member?.fullName,
    title,
    levelText(scoreLevel),
    isExam ? examOrganization(detail) : ownOrganization(),
    ...dayParts(issueTime || createTime),
    num,
    ...person(detail),
    ...(isExam ? [validity(effectiveTime), hundredth(score)] : []),
  ]
}

export function getCourseCert(detail: CertificateDetail, isAudited = false): Values {
  const {
    fullName,
    courseName,
    organizationName,
    issueTime,
    num,
    effectiveTime,
    auditTime,
    studyTotalTime,
    finishTime,
  } = detail
  // Index 10 holds the audit day or the minutes studied, depending on `isAudited`.
  return [
    fullName,
    courseName,
    organizationName,
    ...dayParts(issueTime),
    num,
    validity(effectiveTime),
    ...person(detail),
    isAudited ? yearMonthDay(companyDay(auditTime)) : minutes(studyTotalTime),
    companyDay(finishTime),
  ]
}
