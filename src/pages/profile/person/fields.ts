/*
 * Decides whether a profile field's dialog may open and which value it starts with. canOpen asks
 * mayEdit first and only then looks at the record, so a field the company has locked is refused
 * without a toast.
 */
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { PersonField, PersonRecord } from '@/contracts/profile'
import type { PersonRules } from './person.api'

/** What a field's dialog starts with. */
export function valueOf(
  field: PersonField,
  { name, fullName, sex, phoneNumber, email, organization, job, majoyPosition, memberDetail = {} }: PersonRecord,
): string | number | undefined {
  // Organisation, job and position give their ids, not their names. A summary of blanks becomes an
  // empty string.
  const values: Record<PersonField, string | number | undefined> = {
    editName: fullName,
    editGender: sex,
    editAccount: name,
    editPhone: phoneNumber,
    editMail: email,
    editEmail: email,
    editRoot: organization?.id,
    editjob: job?.id,
    editMajoyPosition: majoyPosition?.id,
    editChangeSummary: memberDetail.summary?.trim(),
    editCertificate: memberDetail.politicalizationId,
    credentials: memberDetail.credentialType,
    editCredentialsNumber: memberDetail.credentialValue,
  }
  return values[field]
}

/** Whether the company lets its members change this by themselves. */
export function mayEdit(field: PersonField, { canEditPhoneNumber, canEditEmail, editable }: PersonRules): boolean {
  // Only an explicit false forbids. With canEditEmail false, editMail is refused even if
  // editable.editMail is true; with both missing it is allowed.
  if (field === 'editPhone' && canEditPhoneNumber === false) return false
  if ((field === 'editMail' || field === 'editEmail') && canEditEmail === false) return false
  return editable?.[field] !== false
}

/** The number needs a kind first, and the member is told so. */
export function canOpen(field: PersonField, person: PersonRecord, rules: PersonRules): boolean {
  if (!mayEdit(field, rules)) return false
  if (field !== 'editCredentialsNumber' || person.memberDetail?.credentialTypeName) return true
  toast(t('mrl.person.typeFirst'))
  return false
}
