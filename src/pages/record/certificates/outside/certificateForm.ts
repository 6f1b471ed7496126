import { companyDay } from '@/common/format/shownTimes'
import { transformStart } from '@/common/format/studyRange'
import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'
import type { OutsideCertificate } from './outside.api'

/** "add": a new one; the others say why a stored one is open. */
export type FormMode = 'add' | 'refuse' | 'resubmit' | 'renewal'
/** Days are texts while the form is open: the servers' ones, so that a certificate changed abroad keeps them. */
export type CertificateForm = OutsideCertificate & { issueTime: string; expirationTime: string }

export const emptyForm = (): CertificateForm => ({
  name: '',
  outsideCertificateManagerId: '',
  organizationName: '',
  code: '',
  issueTime: '',
  expirationType: 0,
  expirationTime: '',
  coverId: '',
  coverPath: '',
})

/** A record of the server as the form holds it. */
export function toForm({
  member,
  organization,
  certificateMangerName = '',
  ...record
}: OutsideCertificate): CertificateForm {
  return {
    ...record,
    name: certificateMangerName,
    memberId: member?.id ?? '',
    organizationId: organization?.id ?? '',
    issueTime: companyDay(record.issueTime),
    expirationTime: companyDay(record.expirationTime),
  }
}

type Field = 'name' | 'organizationName' | 'issueTime' | 'expirationTime' | 'code' | 'coverPath'
const missing = (key: string) => `${t(key)}${t('mrl.outcert.488473')}`
const textRule = (value: string, key: string) =>
  (!value?.trim() && missing(key)) ||
  (!formValidators.checkEmoji.fn(value) && t('mrl.record.labelled', [t(key), formValidators.checkEmoji.message]))

/** What is wrong with each field. `oldEnd`: the end that a renewal must leave behind. */
export function formVerify(form: CertificateForm, oldEnd?: string): Record<Field, string | false> {
  const ends = form.expirationType === 0
  return {
    name: !form.name && missing('mrl.217896365278236672'),
    organizationName: textRule(form.organizationName, 'mrl.outcert.certified_agency'),
    issueTime: !form.issueTime && missing('mrl.outcert.777722'),
    expirationTime:
      ends &&
      ((!form.expirationTime && missing('mrl.outcert.371827')) ||
        (oldEnd !== undefined && form.expirationTime === oldEnd && t('mrl.outcert.423175')) ||
        (Boolean(form.issueTime) && form.issueTime >= form.expirationTime && t('mrl.outcert.702774'))),
    code: textRule(form.code, 'mrl.outcert.667482'),
    coverPath: !form.coverPath && missing('mrl.outcert.872430'),
  }
}

const SAVE = 0
const HAND_IN = 1
/** What is sent. One that was refused or renewed always goes to be checked again. */
export function toSent(form: CertificateForm, mode: FormMode, isDraft: boolean): OutsideCertificate {
  const time = (day: string) => transformStart(day).timeString
  const sent = {
    ...form,
    issueTime: time(form.issueTime),
    expirationTime: form.expirationType === 0 ? time(form.expirationTime) : '',
    status: isDraft ? SAVE : HAND_IN,
  }
  return mode === 'refuse' || mode === 'renewal' ? { ...sent, auditStatus: 0, status: HAND_IN } : sent
}
